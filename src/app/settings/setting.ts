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

/**
 * `held` is the current value, which `save` has to change. If it does not, the control goes back to the old value. If
 * `save` resolves to false, the user is told that nothing was saved.
 */
export function setting<T>(held: () => T, save: (value: T) => Promise<unknown>): Setting<T> {
  const common = inject(CommonService);
  const awaited = signal<readonly [T] | null>(null);
  return {
    value: computed(() => (awaited() ?? [held()])[0]),
    busy: computed(() => !!awaited()),
    put: async value => {
      if (awaited()) return;
      awaited.set([value]);
      const saved = await save(value).finally(() => awaited.set(null));
      if (saved === false) void common.presentToast('Changes not saved');
    },
  };
}
