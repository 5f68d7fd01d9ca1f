import { provideHttpClientTesting } from '@angular/common/http/testing';
import { ChangeDetectionStrategy, Component, effect, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { SCREENS } from '../../services/screens';
import { FakeSocket } from '../../services/testing/fake-socket';
import { signIn } from '../../services/testing/sign-in';
import { VehiclePane } from './vehicle-pane';

const shown: string[] = [];

/**
 * Renders `vinGrid` as text, so that the page shows whether the pane has set this input; its own
 * default is false.
 */
@Component({ selector: 'app-followed', template: '{{ vinGrid() }}', changeDetection: ChangeDetectionStrategy.OnPush })
class Followed {
  readonly gridLiveChange = input.required<LiveVehicleRecord>();
  readonly vinGrid = input(false);
  constructor() {
    // Runs again for each new record object, even with the same vin, so a live frame that got
    // through would add a second 'A' to `shown`.
    effect(() => shown.push(this.gridLiveChange().vin));
  }
}

const record = (vin: string, icon = 'CAR', speed = 0) => ({ vin, icon, speed, plateNo: vin }) as LiveVehicleRecord;

afterEach(() => vi.unstubAllGlobals());

test('an opened screen follows the choice, not the live frames, and yields where it is not offered', async () => {
  FakeSocket.install();
  const load = async () => ({ default: Followed });
  TestBed.configureTestingModule({
    providers: [
      provideHttpClientTesting(),
      provideIonicAngular(),
      new FakeMaps().provider,
      { provide: SCREENS, useValue: [{ name: 'livetrack', path: 'livetrack', load, pane: load }] },
    ],
  });
  const session = signIn({ cardmenu: JSON.stringify({ ASSETS: ['Live Track'], GATE: [] }) });
  const fixture = TestBed.createComponent(VehiclePane);
  const page: HTMLElement = fixture.nativeElement;
  // The pane's own code reads the record from its input, so choosing in the session alone would
  // not switch it.
  const choose = async (vehicle: LiveVehicleRecord) => {
    session.choose(vehicle);
    fixture.componentRef.setInput('vehicle', vehicle);
    await fixture.whenStable();
  };

  await choose(record('A'));
  expect(page.querySelector('app-vehicle-map')).toBeTruthy();
  page.querySelector<HTMLElement>('app-vehicle-function button')!.click();
  await fixture.whenStable();
  await fixture.whenStable();
  expect(page.querySelector('app-followed')!.textContent).toBe('true');
  expect(page.querySelector('app-vehicle-map')).toBeNull();

  // Same vin but a new object with another speed, as a live frame brings it. The pane compares its
  // picked record by vin, so the screen keeps the old object and nothing is pushed.
  fixture.componentRef.setInput('vehicle', record('A', 'CAR', 80));
  await fixture.whenStable();
  await choose(record('B'));
  expect(shown).toEqual(['A', 'B']);

  // The card menu offers nothing for GATE, so the pane falls back to the map although the screen
  // is still the one asked for.
  await choose(record('C', 'GATE'));
  expect(page.querySelector('app-followed')).toBeNull();
  expect(page.querySelector('app-vehicle-map')).toBeTruthy();
  await session.forget();
});

test('a pane that has no vehicle yet has no open screen', () => {
  TestBed.configureTestingModule({ providers: [provideHttpClientTesting(), { provide: SCREENS, useValue: [] }] });
  // The required input is unset, and reading it would throw. `closeScreen` gets by because nothing
  // was asked for, so its check stops before it reaches the vehicle.
  expect(TestBed.createComponent(VehiclePane).componentInstance.closeScreen()).toBe(false);
});
