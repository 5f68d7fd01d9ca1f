/*
 * Replaces the browser's `Notification` with stubs, to check the message, a browser that lacks the
 * feature, and the wait for a click before permission is requested.
 */
import { Notifications } from './notifications';

const alert = { alertTypes: 'OVERSPEED', timeStamp: '2021-05-01 10:00:00' };

test('an alert is told with both names of its vehicle', () => {
  const told = vi.fn();
  vi.stubGlobal(
    'Notification',
    class {
      constructor(...message: unknown[]) {
        told(...message);
      }
    },
  );
  new Notifications().desktopNotification({ ...alert, plateNo: 'ABC 1@,@XYZ' });
  expect(told).toHaveBeenCalledWith('ABC 1 (XYZ)', {
    body: 'The OVERSPEED has occurred on ABC 1 (XYZ) asset at 2021-05-01 10:00:00',
  });
  vi.unstubAllGlobals();
});

// Constructing undefined throws, which the service catches; `allow` gets undefined instead of
// 'granted'.
test('the app works in browsers without notifications', async () => {
  vi.stubGlobal('Notification', undefined);
  new Notifications().desktopNotification({ ...alert, plateNo: 'ABC 1' });
  expect(await new Notifications().allow()).toBe(false);
  vi.unstubAllGlobals();
});

test('a user who is signed in at the start is asked for permission at the first press', async () => {
  const requestPermission = vi.fn(async () => 'granted');
  vi.stubGlobal('Notification', { permission: 'default', requestPermission });
  // Without a recent user action, `allow` waits for a click anywhere on the page.
  vi.stubGlobal('navigator', { userActivation: { isActive: false } });
  const allowed = new Notifications().allow();
  // Gives `allow` a turn to go on, so that a request made too early would be noticed.
  await Promise.resolve();
  expect(requestPermission).not.toHaveBeenCalled();
  document.body.click();
  expect(await allowed).toBe(true);
  vi.unstubAllGlobals();
});
