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
    body: 'The OVERSPEED was occure on ABC 1 (XYZ) assert at 2021-05-01 10:00:00',
  });
  vi.unstubAllGlobals();
});

test('a page without notifications goes on', async () => {
  vi.stubGlobal('Notification', undefined);
  new Notifications().desktopNotification({ ...alert, plateNo: 'ABC 1' });
  expect(await new Notifications().allow()).toBe(false);
  vi.unstubAllGlobals();
});
