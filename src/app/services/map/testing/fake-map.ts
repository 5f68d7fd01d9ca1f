import type { Provider } from '@angular/core';
import type { MapAdapter, MapHandle } from '../map-adapter';
import { MapEngine } from '../map-engine';

/** Stands in every map's place and notes what is asked of it: `calls` holds operation names with their arguments, without the map. */
export class FakeMaps {
  readonly calls: [name: string, ...args: unknown[]][] = [];
  readonly map = {} as MapHandle;
  /** What operations answer. */
  readonly answers: { [Name in keyof MapAdapter]?: unknown } = {};

  readonly service = new Proxy({ engine: 'tiles' } as unknown as MapAdapter, {
    get: (target, name: string) =>
      name === 'engine' || name === 'then'
        ? Reflect.get(target, name)
        : (...args: unknown[]) => {
            this.calls.push([name, ...args.filter(arg => arg !== this.map)]);
            if (name === 'loadMap') return this.map;
            return name === 'listen' ? () => undefined : this.answers[name as keyof MapAdapter];
          },
  });

  /** The arguments of each call of one operation. */
  asked = (name: keyof MapAdapter) => this.calls.filter(([called]) => called === name).map(([, ...args]) => args);

  readonly provider: Provider = { provide: MapEngine, useValue: { open: async () => this.service } };
}
