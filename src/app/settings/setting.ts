import { computed, inject, type Signal, signal } from '@angular/core';
import { CommonService } from '../services/common.service';

/** A setting with its control. */
export interface Setting<T> {
  /** The current value. While a change is being saved, the new one. */
  readonly value: Signal<T>;
  readonly busy: Signal<boolean>;
  /** Saves a new value. Does nothing while another one is being saved. */
  put(value: T): Promise<void>;
}

/** "failed": the user has to be told that nothing was saved. Otherwise it was saved, or the user knows why not. */
export type SettingChange = 'failed' | void;

/** `held` is the current value, which `save` has to change. If it does not, the control goes back to the old value. */
export function setting<T>(held: () => T, save: (value: T) => Promise<SettingChange>): Setting<T> {
  const common = inject(CommonService);
  const awaited = signal<readonly [T] | null>(null);
  return {
    value: computed(() => (awaited() ?? [held()])[0]),
    busy: computed(() => !!awaited()),
    put: async value => {
      if (awaited()) return;
      awaited.set([value]);
      const change = await save(value).finally(() => awaited.set(null));
      if (change === 'failed') void common.presentToast('Changes not saved');
    },
  };
}
