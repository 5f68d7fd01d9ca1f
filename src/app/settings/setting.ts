import { computed, inject, type Signal, signal } from '@angular/core';
import { CommonService } from '../services/common.service';

/** One control of the settings. */
export interface Setting<T> {
  /** Where it is held, or where the user has just put it, while the answer is awaited. */
  readonly value: Signal<T>;
  readonly busy: Signal<boolean>;
  /** Who taps again before the answer has come asks for nothing. */
  put(value: T): Promise<void>;
}

/**
 * `save` changes what is `held`; where it doesn't, the control turns back by itself. When it answers false, nobody has
 * told the user yet.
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
