/*
 * Signs in with a small menu and records which screens the preloading fetches. The real list of
 * screens is used, but each load is replaced by one that notes the name. The cases differ in the
 * platform and in the browser's wish to save data.
 */
import { TestBed } from '@angular/core/testing';
import { Preloading } from './preloading';
import { screens } from './screens';
import { AppPlatform } from './services/platform/platform';
import { SCREENS } from './services/screens';
import { signIn } from './services/testing/sign-in';

/**
 * Not every entry leads to a screen: "Log out" and "Share" add no name to the expected lists.
 */
const granted = {
  mainmenu: JSON.stringify(['Dashboard', 'Alerts', 'Reports', 'Log out']),
  cardmenu: JSON.stringify({ ASSETS: ['Detail View'], BUS: ['Nearby', 'Share'] }),
};

async function fetched({ phone = false, saveData = false }) {
  const names: string[] = [];
  const counted = screens.map(screen => {
    const load = async () => ({ default: class {} });
    return {
      ...screen,
      load: () => {
        names.push(screen.name);
        return load();
      },
    };
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: SCREENS, useValue: counted },
      { provide: AppPlatform, useValue: { phone, desktop: !phone } },
    ],
  });
  // Spreading navigator copies only its own properties. userAgent is inherited, so it has to be
  // named.
  vi.stubGlobal('navigator', { ...navigator, userAgent: navigator.userAgent, connection: { saveData } });
  signIn(granted);
  // The fake clock must be in place before start sets its timer. Advancing it by 2000 ms passes
  // the head start exactly.
  vi.useFakeTimers();
  const done = TestBed.inject(Preloading).start();
  await vi.advanceTimersByTimeAsync(2000);
  vi.useRealTimers();
  await done;
  // Sorted, so the cases do not depend on the order of loading.
  return names.sort();
}
afterEach(() => vi.unstubAllGlobals());

test.each([
  [
    'a login brings the screens of its menus, and no others',
    {},
    ['alerts', 'dashboard', 'detail-view', 'nearby', 'reports'],
  ],
  [
    'a phone has its tabs too',
    { phone: true },
    ['alerts', 'dashboard', 'detail-view', 'gridview', 'mapview', 'nearby', 'reports'],
  ],
  ['nothing comes unasked where the browser saves data', { saveData: true }, []],
])('%s', async (_, on, names) => expect(await fetched(on)).toEqual(names));
