import { forgetStored } from './app/services/stored';
import { Sight } from './app/services/testing/sight';

// Test files share their modules: what one has stored must not reach the next.
forgetStored();

globalThis.IntersectionObserver = Sight as never;
globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
} as never;
Element.prototype.scrollTo ??= () => {};
Element.prototype.scrollIntoView ??= () => {};
