import { computed, inject, signal } from '@angular/core';
import { of, tap } from 'rxjs';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import type { StockDevice } from './entries';
import { FleetApi, type Known } from './fleet-api';

const WHOLE = 15;
const TOLD: { readonly [S in Known['state']]?: string } = {
  taken: 'Imei already exists',
  refused: "Your request wasn't solved, Kindly contact support team",
};
const NOTES: { readonly [S in Known['state']]?: string } = {
  free: 'In stock',
  taken: 'Imei already exists',
  new: 'New here: it comes into stock with the vehicle',
};

/**
 * Asks about a device as soon as its IMEI is whole; an answer about an older one is dropped. `found` is told when it
 * lies in stock.
 */
export function deviceLookup(imei: () => string, found: () => void) {
  const api = inject(FleetApi);
  const common = inject(CommonService);
  const tell = (known: Known | null) => {
    if (known?.state === 'free') found();
    const says = known && TOLD[known.state];
    if (says) void common.presentToast(says);
  };
  /** What a save has read back from the stock. */
  const read = signal<StockDevice | undefined>(undefined);
  const answer = load(
    () => (imei().length >= WHOLE ? imei() : ''),
    asked => {
      read.set(undefined);
      return asked ? api.check(asked).pipe(tap(tell)) : of<Known>({ state: 'unclear' });
    },
  );
  const known = computed(() => (answer().state === 'ready' ? answer().value : undefined));
  const free = load(() => api.freeDevices());

  return {
    free,
    // it fills the form that the IMEI stands in, so it must not look there
    device: computed(() => read() ?? known()?.device),
    note: computed(() => NOTES[known()?.state ?? 'unclear']),
    learn: (device: StockDevice) => read.set(device),
    /** Whether an IMEI is too short or too long: devices with others may lie in stock. */
    isOdd: computed(() => {
      if (imei().length === WHOLE || free().value?.includes(imei())) return false;
      const { state } = known() ?? {};
      return state === 'new' || (state !== 'free' && state !== 'taken' && !!free().value);
    }),
    /** Whether the device has to come into stock first: the last try may have brought it there. */
    isNew: async () => ((await answerOf(api.check(imei()))) ?? known())?.state === 'new',
  };
}
