/*
 * Checks the one choice of vehicles that several screens share, against a fake fleet of three. The
 * helpers `shown` and `bar` read the selection anew at each call, so a test can change the fleet
 * or the filter and compare again.
 */
import { TestBed } from '@angular/core/testing';
import { ALL_VEHICLES, FleetSelection, HANDED_OVER } from './fleet-selection';
import { forgetStored } from './stored';
import { FakeFleet } from './testing/fake-fleet';
import { signIn } from './testing/sign-in';
import { vehicle } from './testing/vehicle';

let fleet: FakeFleet;
let selection: FleetSelection;
/**
 * The vehicles are named by position: the first status belongs to A, the second to B, the third to
 * C.
 */
const hold = (...statuses: string[]) => fleet.hold(statuses.map((status, i) => vehicle('ABC'[i], { status })));

beforeEach(() => {
  fleet = new FakeFleet();
  hold('Running', 'Stop', 'Towed');
  TestBed.configureTestingModule({ providers: [fleet.provider] });
  signIn({ applicationSettings: JSON.stringify({ statusColor: [{ Stop: '#f00' }, { Running: '#0f0' }] }) });
  selection = TestBed.inject(FleetSelection);
});
afterEach(forgetStored);

const shown = (status: string) => selection.of(status).map(({ vin }) => vin);
const bar = () => selection.bar().map(({ type, count }) => `${type} ${count}`);

test('the statuses have the order of the settings; those that are not named there come last', () => {
  expect(bar()).toEqual(['All 3', 'Stop 1', 'Running 1', 'Towed 1']);
});

test('under a filter, list and counts agree and follow the live fleet', () => {
  // No vehicle is called "gone", so it is dropped and the total is 2, not 3. Towed keeps its entry
  // with 0.
  selection.narrow(['A', 'B', 'gone']);
  expect(bar()).toEqual(['All 2', 'Stop 1', 'Running 1', 'Towed 0']);
  hold('Stop', 'Stop', 'Towed');
  expect(bar()[1]).toBe('Stop 2');
  expect({
    all: shown(ALL_VEHICLES),
    stopped: shown('Stop'),
    running: shown('Running'),
  }).toEqual({
    all: ['A', 'B'],
    stopped: ['A', 'B'],
    running: [],
  });
});

test('a list of vehicles that another screen has passed is shown exactly, with its own entry in the bar', () => {
  selection.handOver(['C', 'A']);
  selection.choose(HANDED_OVER);
  // The order is that of the list handed over, not that of the fleet.
  expect(shown(HANDED_OVER)).toEqual(['C', 'A']);
  expect(bar().slice(0, 2)).toEqual(['All 3', 'Vin 2']);
  selection.begin();
  expect([selection.status(), bar().some(entry => entry.startsWith(HANDED_OVER))]).toEqual([ALL_VEHICLES, false]);
});
