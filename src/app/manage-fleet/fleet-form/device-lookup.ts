import { computed, inject, signal } from '@angular/core';
import { of, tap } from 'rxjs';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import type { StockDevice } from './entries';
import { FleetApi, type ImeiAnswer } from './fleet-api';

const WHOLE = 15;
const TOLD: { readonly [S in ImeiAnswer['state']]?: string } = {
  taken: 'Imei already exists',
  refused: "Your request wasn't solved, Kindly contact support team",
};
const NOTES: { readonly [S in ImeiAnswer['state']]?: string } = {
  free: 'In stock',
  taken: 'Imei already exists',
  new: 'New here: it comes into stock with the vehicle',
};

/**
 * Asks the server about a device as soon as its IMEI is complete. If the IMEI has changed meanwhile, the answer is
 * dropped. `found` is called if the device is in the company's stock.
 */
export function deviceLookup(imei: () => string, found: () => void) {
  const api = inject(FleetApi);
  const common = inject(CommonService);
  const tell = (known: ImeiAnswer | null) => {
    if (known?.state === 'free') found();
    const says = known && TOLD[known.state];
    if (says) void common.presentToast(says);
  };
  /** The device as the save has read it from the stock. */
  const read = signal<StockDevice | undefined>(undefined);
  const answer = load(
    () => (imei().length >= WHOLE ? imei() : ''),
    asked => {
      read.set(undefined);
      return asked ? api.check(asked).pipe(tap(tell)) : of<ImeiAnswer>({ state: 'unclear' });
    },
  );
  const known = computed(() => (answer().state === 'ready' ? answer().value : undefined));
  const free = load(() => api.freeDevices());
  // must not read the form: the form begins with this device, and computed values must not depend on each other
  const device = computed(() => read() ?? known()?.device);

  return {
    free,
    device,
    note: computed(() => NOTES[device() ? 'free' : (known()?.state ?? 'unclear')]),
    learn: (device: StockDevice) => read.set(device),
    /** Asks about the device again. */
    again: answer.again,
    /** Whether the IMEI has a wrong length. Some devices in stock have such numbers: these are accepted. */
    isOdd: computed(() => {
      if (imei().length === WHOLE || free().value?.includes(imei())) return false;
      const { state } = known() ?? {};
      return state === 'new' || (state !== 'free' && state !== 'taken' && !!free().value);
    }),
    /** Whether the device has to be added to the stock first. The last try may have done that already. */
    isNew: async () => ((await answerOf(api.check(imei()))) ?? known())?.state === 'new',
  };
}
