/*
 * Drives the temperature card through its buttons and fields, with the server, the map dialog and
 * the messages replaced by fakes. Each test opens the card for a vehicle or the company, presses
 * buttons by name, and then looks at what was sent or told. Several of them change the faked
 * server's text between opening and saving, which is how another user's change or a lost answer is
 * played.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import type { Position } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Dialogs } from '../../services/dialogs';
import { Positioning } from '../../services/platform/position';
import { Session } from '../../services/session';
import { stored } from '../../services/stored';
import { FakeCommon } from '../../services/testing/fake-common';
import { signIn } from '../../services/testing/sign-in';
import { TemperatureSettingsApi } from './temperature-settings-api';
import { TemperatureSettingsComponent } from './temperature-settings.component';

/**
 * One stored sensor: limits 0 to 10, switched on, named "Hold", with the device TS1 and a place.
 */
const HOLD = 'x|TEMPERATURESENSOR1|0|10|x|1|Hold|TS1|24.7_46.6,';

/**
 * Signs in, chooses the vehicle V1 and renders the card. Every question is answered with "Confirm"
 * unless a test says otherwise. `kept` is the server's text for the sensors, and `tapped` the
 * place chosen on the map.
 */
async function open(paraVin: string, { kept = HOLD as string | null, tapped = '' } = {}) {
  const common = new FakeCommon();
  common.ask.mockResolvedValue('Confirm');
  const api = {
    sensors: vi.fn(() => of(kept)),
    serials: () => of(['TS8']),
    save: vi.fn(async (_: object[], _vin: string) => true),
    remove: vi.fn(async () => 'Success'),
  };
  // Instead of showing a map, the dialog stores the tapped place at once. The empty default stands
  // for closing the map without a choice.
  const dialogs = { open: async () => stored('mapLocationPicker').set(tapped) };
  TestBed.configureTestingModule({
    providers: [
      common.provider,
      { provide: TemperatureSettingsApi, useValue: api },
      { provide: Dialogs, useValue: dialogs },
    ],
  });
  signIn().choose({ vin: 'V1', plateNo: 'KHB 1207' } as LiveVehicleRecord);
  const fixture = TestBed.createComponent(TemperatureSettingsComponent);
  fixture.componentRef.setInput('paraVin', paraVin);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  // Finds a button by part of its label, or of its text if it has no label. The timeout lets the
  // chain of awaits behind a click finish before the page is looked at.
  const press = async (name: string) => {
    const named = (button: Element) => (button.getAttribute('aria-label') ?? button.textContent!).includes(name);
    [...page.querySelectorAll<HTMLElement>('button')].find(named)!.click();
    await new Promise(resolve => setTimeout(resolve));
    await fixture.whenStable();
  };
  const told = () => common.presentToast.mock.calls.map(([key]) => key);
  return { api, common, fixture, page, press, told };
}
afterEach(() => TestBed.inject(Session).forget());

const offered = (page: HTMLElement) => [...page.querySelectorAll('option')].map(({ value }) => value);

test('a vehicle’s sensor keeps its serial and its place while nobody changes them', async () => {
  const { api, page, press, told } = await open('Vin');
  // TS1 is not in the offered list, but it is the sensor's own and so is added at the end.
  expect(offered(page)).toEqual(['TS8', 'TS1']);
  await press('On the map');
  await press('Save');
  expect(api.save).toHaveBeenCalledExactlyOnceWith(
    [expect.objectContaining({ name: 'Hold', imei: 'TS1', latLng: '24.7,46.6', status: 1 })],
    'V1',
  );
  expect(told()).toEqual(['Changes saved']);
});

test('a save keeps what somebody else has changed meanwhile, also after one that failed', async () => {
  const { api, press } = await open('Vin', { tapped: '1.5,2.5' });
  await press('On the map');
  // Somebody else raises the upper limit to 12 after the card was loaded.
  api.sensors.mockReturnValue(of(HOLD.replace('|10|', '|12|')));
  api.save.mockResolvedValueOnce(false);
  // The first save fails. The second must still carry both the user's place and the other user's
  // limit.
  for (const _ of [1, 2]) {
    await press('Save');
    expect(api.save.mock.lastCall![0]).toMatchObject([{ latLng: '1.5,2.5', max: '12' }]);
  }
  expect(api.save).toHaveBeenCalledTimes(2);
});

test('a limit that is put back after an answer was lost is saved, also after another failure', async () => {
  const { api, fixture, page, press } = await open('Vin');
  const enter = async (limit: string) => {
    // The fields are name, lower limit and upper limit, in this order.
    const highest = page.querySelectorAll<HTMLInputElement>('.in')[2];
    highest.value = limit;
    highest.dispatchEvent(new Event('input'));
    await fixture.whenStable();
  };
  api.save.mockResolvedValueOnce(false).mockResolvedValueOnce(false);
  await enter('33');
  await press('Save');
  // The save of 33 was reported as failed, yet the server has stored it.
  api.sensors.mockReturnValue(of(HOLD.replace('|10|', '|33|')));
  await enter('10');
  // The first round needs what was sent before, 33, to see that 10 is a change. In the second, the
  // last reading, 33, shows it.
  for (const _ of [1, 2]) {
    await press('Save');
    expect(api.save.mock.lastCall![0]).toMatchObject([{ max: '10' }]);
  }
});

test('a place that is tapped on the map is saved as the sensor’s position', async () => {
  const { api, press } = await open('Vin', { tapped: '1.5,2.5' });
  await press('On the map');
  await press('Save');
  expect(api.save.mock.calls[0][0]).toMatchObject([{ latLng: '1.5,2.5' }]);
});

test('a place that was tapped meanwhile is not replaced by the one where the device is', async () => {
  const { api, press } = await open('Vin', { tapped: '1.5,2.5' });
  // Keeps the search for the position open, so that the tap on the map comes before its result.
  let found = (_: Position) => {};
  vi.spyOn(TestBed.inject(Positioning), 'locate').mockReturnValue(new Promise(resolve => (found = resolve)));
  await press('Where I am');
  await press('On the map');
  found({ lat: 3, lng: 4 });
  await press('Save');
  expect(api.save.mock.calls[0][0]).toMatchObject([{ latLng: '1.5,2.5' }]);
});

test('the company’s sensors have neither device nor place, and one must be ticked', async () => {
  const { api, fixture, page, press, told } = await open('All');
  // One sensor is in view at first. Three presses show the others, and the fourth only brings the
  // message.
  for (const _ of [1, 2, 3, 4]) await press('Add a sensor');
  expect([page.querySelectorAll('app-sensor-fields').length, page.querySelector('select')]).toEqual([4, null]);
  await press('Save');
  expect(told()).toEqual([
    'Exceeded maximum number of temperature',
    expect.stringContaining('make sure any check box are enabled'),
  ]);
  page.querySelectorAll<HTMLElement>('.tick')[3].click();
  await fixture.whenStable();
  await press('Save');
  // Only the ticked fourth sensor is sent; its input is 76, not 80, as the inputs do not simply
  // count up.
  expect(api.save).toHaveBeenCalledExactlyOnceWith([expect.objectContaining({ io: 76, status: 1 })], 'All');
});

test('a bound that is no number is not sent', async () => {
  const { api, fixture, page, press, told } = await open('Vin');
  const lowest = page.querySelectorAll<HTMLInputElement>('.in')[1];
  lowest.value = '1.2.3';
  lowest.dispatchEvent(new Event('input'));
  await fixture.whenStable();
  await press('Save');
  expect([api.save.mock.calls, told()]).toEqual([[], ['Please Enter Valid Numbers']]);
});

test('a removed device leaves the sensor with its name', async () => {
  const { api, page, press, common } = await open('Vin');
  await press('Remove the device');
  expect(common.ask.mock.calls[0][0]).toMatchObject({
    message: 'Are you sure you want to remove this Hold device from KHB 1207',
  });
  expect(api.remove).toHaveBeenCalledExactlyOnceWith('V1', 77);
  expect([page.querySelector('select')!.value, page.querySelector<HTMLInputElement>('.in')!.value]).toEqual([
    '',
    'Hold',
  ]);
  // TS1 is no longer offered: the removal clears it from the stored sensor as well as from the
  // form.
  expect(offered(page)).toEqual(['', 'TS8']);
});

test('sensors that could not be read can’t be saved over', async () => {
  const { page } = await open('Vin', { kept: null });
  expect([page.querySelector('input'), page.textContent]).toEqual([null, expect.stringContaining('Retry')]);
});
