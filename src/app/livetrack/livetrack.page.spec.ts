/*
 * Takes the page once from start to end with a fake fleet, a fake map and a mocked navigation: no
 * vehicle, then a chosen one, then back to the grid. The steps build on each other, since the live
 * view appears only after a choice, and leaving is tested from there.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { of } from 'rxjs';
import { ALL_VEHICLES, FleetSelection } from '../services/fleet-selection';
import { FakeMaps } from '../services/map/testing/fake-map';
import { FakeFleet } from '../services/testing/fake-fleet';
import { openPage } from '../services/testing/kept-page';
import { signIn } from '../services/testing/sign-in';
import { vehicle } from '../services/testing/vehicle';
import { AddressLookup } from '../services/vehicle/address-lookup';
import LivetrackPage from './livetrack.page';

test('a vehicle is chosen where there is none, and the end leads to all vehicles as they are now', async () => {
  const fleet = new FakeFleet();
  const navigateBack = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      fleet.provider,
      new FakeMaps().provider,
      { provide: AddressLookup, useValue: { locate: () => of('') } },
      { provide: NavController, useValue: { navigateBack } },
    ],
  });
  const session = signIn();
  fleet.hold([vehicle('S', { warrantyExpiry: true }), vehicle('A')]);
  // A narrower selection than all vehicles has to be in force beforehand, or the check of
  // `ALL_VEHICLES` at the end would prove nothing.
  TestBed.inject(FleetSelection).choose('Stop');

  const { element, settle } = await openPage(LivetrackPage);
  const follows = () => element.querySelector('app-vtslivetrack') !== null;
  expect(follows()).toBe(false);
  element
    .querySelector('app-pick-vehicle input')!
    .dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  await settle();
  // S comes first in the fleet but carries `warrantyExpiry`, so Enter is expected to pass over it
  // and take A.
  expect([session.vehicle()?.vin, follows()]).toEqual(['A', true]);

  element.querySelector<HTMLElement>('header button')!.click();
  await settle();
  expect(TestBed.inject(FleetSelection).status()).toBe(ALL_VEHICLES);
  expect(navigateBack).toHaveBeenCalledWith('/tabs/gridview/All');
  expect(fleet.refresh).toHaveBeenCalled();
  await session.forget();
});
