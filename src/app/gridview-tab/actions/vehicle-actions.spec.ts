import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Dialogs } from '../../services/dialogs';
import { SCREENS } from '../../services/screens';
import { Session } from '../../services/session';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { signIn } from '../../services/testing/sign-in';
import { actionsOf } from './actions';
import { VehicleActions } from './vehicle-actions';

/**
 * Any edition other than "Tavrel" lets the menu decide, so the default does that.
 */
const names = (icon: string, menu: Record<string, string[]> | null, edition = 'Halvo') =>
  actionsOf(icon, menu, edition).map(({ name }) => name);

test('a type has its own list, else that of all assets, in the server’s order', () => {
  const menu = { BUS: ['Trip', 'Live Track', 'Something new'], TRUCK: [], ASSETS: ['Nearby'] };
  // "Something new" is no key of `ACTIONS`, so it is dropped without an error.
  expect(names('BUS', menu)).toEqual(['Trip', 'Live Track']);
  // An empty list counts as a list of its own: it does not fall back to "ASSETS".
  expect(names('TRUCK', menu)).toEqual([]);
  // Types are matched by exact case, so "Bus" misses "BUS" and gets the list of "ASSETS".
  expect(names('Bus', menu)).toEqual(['Nearby']);
  expect(names('CAR', {})).toEqual([]);
  expect(names('CAR', null)).toContain('Immobilize');
  expect(names('CAR', menu, 'Tavrel')).toEqual(['Live Track', 'Alerts', 'Settings', 'Track History', 'GeoFence']);
});

describe('the actions of a vehicle', () => {
  const vehicle = { vin: 'V/1', plateNo: 'KHB 1207@,@ك ه ب 1207', icon: 'CAR' } as LiveVehicleRecord;
  const load = async () => ({ default: class {} });
  const opened: unknown[] = [];

  beforeEach(() => {
    // The array is made once for the whole group, so entries of one test would otherwise show up
    // in the next.
    opened.length = 0;
    // "alerts-modal" has no path, so `run` opens it as a dialog with the inputs `{}`. Screens left
    // out here, such as "nearby", make their actions disappear.
    const screens = [
      ...['livetrack', 'reports', 'geofence', 'settings', 'trip-summary'].map(name => ({ name, path: name, load })),
      { name: 'alerts-modal', load },
    ];
    TestBed.configureTestingModule({
      providers: [
        new FakeFleet().provider,
        { provide: SCREENS, useValue: screens },
        { provide: NavController, useValue: { navigateForward: (address: unknown) => opened.push(address) } },
        { provide: Dialogs, useValue: { open: (_: unknown, inputs: unknown) => opened.push(inputs) } },
      ],
    });
    signIn({ cardmenu: undefined });
  });

  it('include only those whose screens exist', () => {
    const offered = TestBed.inject(VehicleActions).of(vehicle);
    expect(offered.map(({ name }) => name)).toEqual([
      'Live Track',
      'Reports',
      'Alerts',
      'GeoFence',
      'Immobilize',
      'Settings',
      'Share',
      'Link',
      'Navigation',
      'Trip',
    ]);
  });

  it('open for that very vehicle', async () => {
    const actions = TestBed.inject(VehicleActions);
    for (const action of actions.of(vehicle))
      if (!['share', 'copy', 'navigate'].includes(action.does ?? '')) await actions.run(action, vehicle);
    // The slash in "V/1" stays inside one element, because `run` splits the screen's path at
    // slashes but not the parameters.
    expect(opened).toEqual([
      ['/', 'livetrack'],
      ['/', 'reports', vehicle.plateNo],
      {},
      ['/', 'geofence', 'vin', 'null'],
      { mode: 'Immobilize', vin: vehicle },
      ['/', 'settings', 'Vin'],
      ['/', 'trip-summary', 'vin', 'V/1'],
    ]);
    expect(TestBed.inject(Session).vehicle()).toBe(vehicle);
  });
});
