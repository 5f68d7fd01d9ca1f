/*
 * Runs both camera pages against a fake `Android` object, with the real camera service in between,
 * so the exact calls to the phone can be compared. The account and password live in the shared
 * `settings` object: they are set before each test and deleted after it, or they would leak into
 * other tests.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { settings } from '../../environments/settings';
import { FakeCommon } from '../services/testing/fake-common';
import { openPage } from '../services/testing/kept-page';
import AddCameraPage from './add-camera/add-camera.page';
import CameraPage from './camera.page';

const common = new FakeCommon();
/**
 * The phone gives its list as JSON text. The three entries stand for a camera online, one offline
 * and one with neither id nor status.
 */
const bridge = {
  getDeviceList: vi.fn(() => '[{"devId":"A","devStatus":1},{"devId":"B","devStatus":0},{}]'),
  onClickVideo: vi.fn(),
  addDeviceInAdmin: vi.fn(),
};
const told = () => common.presentToast.mock.lastCall?.[0];

beforeEach(() => {
  // Forgets the recorded calls but keeps the implementation of `getDeviceList`, which the next
  // test needs.
  vi.clearAllMocks();
  vi.stubGlobal('Android', bridge);
  Object.assign(settings, { cameraAccount: 'cam@example.com', cameraPassword: 'secret' });
  TestBed.configureTestingModule({ providers: [common.provider, provideRouter([])] });
});
afterEach(() => {
  vi.unstubAllGlobals();
  delete settings.cameraAccount;
  delete settings.cameraPassword;
});

test('only a camera that is online, in an app that is set up, shows its video', async () => {
  const { element } = await openPage(CameraPage);
  const cameras = [...element.querySelectorAll<HTMLButtonElement>('button.card')];
  // "----" is two pairs of dashes, one for the missing id and one for the missing status.
  expect(cameras.map(each => each.textContent!.replace(/\s+/g, ' ').trim())).toEqual(['A Online', 'B Offline', '----']);
  // The third button is disabled and ignores its click. A reaches the phone, and B causes the
  // message that is checked below.
  cameras.forEach(each => each.click());
  expect(bridge.onClickVideo.mock.calls).toEqual([['A', 'cam@example.com', 'secret']]);
  expect(told()).toBe('Device is in offline');
  delete settings.cameraPassword;
  cameras[0].click();
  expect([told(), bridge.onClickVideo.mock.calls.length]).toEqual(['Cameras are not set up in this app', 1]);
});

test('an unreadable list of cameras is a failure, and outside the Android app there are no buttons', async () => {
  // "busy" is not JSON, so no list can be read from it.
  bridge.getDeviceList.mockReturnValueOnce('busy');
  expect((await openPage(CameraPage)).element.textContent).toContain('The data did not load');
  vi.stubGlobal('Android', undefined);
  for (const page of [CameraPage, AddCameraPage] as const) {
    const { element } = await openPage<object>(page);
    expect(element.textContent).toContain('Cameras need the Android app');
    expect(element.querySelector('form, .acts')).toBeNull();
  }
});

test('a camera is registered by the typed id; the app does not go back if the user has left the page', async () => {
  const page = await openPage(AddCameraPage);
  // The bracket notation is how TypeScript lets a test reach private and protected members.
  const leave = vi.spyOn(page.screen['frame'](), 'leave').mockImplementation(async () => {});
  // Faked only after the page has opened, and only the two functions that the page's wait uses, so
  // the two seconds pass at once.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  try {
    const add = async () => {
      page.screen['addDevice'].at('deviceId').set(' a1 ');
      await page.screen['addDevice'].submit();
    };
    await add();
    expect(bridge.addDeviceInAdmin).toHaveBeenCalledWith(' a1 ', 'admin', 'secret');
    vi.advanceTimersByTime(2000);
    expect(leave).toHaveBeenCalledOnce();
    await add();
    // Leaves before the second wait is over, so the one call from the first round must remain the
    // only one.
    void page.leave();
    vi.advanceTimersByTime(2000);
    expect(leave).toHaveBeenCalledOnce();
  } finally {
    vi.useRealTimers();
  }
});
