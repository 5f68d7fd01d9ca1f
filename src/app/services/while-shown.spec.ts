import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { whileShown } from './while-shown';

test('work runs while its host is seen, once at a time, and ends with it', () => {
  let see: (isIntersecting: boolean) => void = () => undefined;
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe = () => undefined;
      disconnect = () => undefined;
      constructor(tell: (entries: { isIntersecting: boolean }[]) => void) {
        see = isIntersecting => tell([{ isIntersecting: !isIntersecting }, { isIntersecting }]);
      }
    },
  );
  const log: string[] = [];

  @Component({ template: '', changeDetection: ChangeDetectionStrategy.OnPush })
  class Host {
    constructor() {
      whileShown(() => (log.push('start'), () => log.push('end')));
    }
  }
  const host = TestBed.createComponent(Host);
  see(true);
  see(true);
  see(false);
  see(true);
  host.destroy();
  expect(log).toEqual(['start', 'end', 'start', 'end']);
  vi.unstubAllGlobals();
});
