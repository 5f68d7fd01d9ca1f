/*
 * Checks what a save does when somebody else may have changed the record since the form was
 * opened. `open` joins a real `storedRow` and a real `recordForm` to a signal that plays the
 * stored list, and to a mocked `save`. A test enters its own values, alters the signal and
 * submits. The form then reads the list again and either merges both sides and calls `save`, or
 * stops and tells why. Tests of a lost answer submit more than once and alter the list in between.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { storageVariable } from '../../../environments/environment';
import { CommonService } from '../../services/common.service';
import { LostAnswers } from '../../services/server/lost-answers';
import type { FieldOf } from '../field/entry';
import { type Outcome, recordForm } from './form';
import { storedRow } from './stored-row';

interface Bus {
  id: number;
  name: string;
  kind: string;
  route: string;
  stop?: string;
  guide?: string;
  seats?: string;
  days: readonly string[];
  inputs: readonly string[];
  area: readonly string[];
}

/**
 * `kind` and `route` are filled, so that the dependent fields `seats` and `inputs` exist from the
 * start.
 */
const BUS: Bus = {
  id: 7,
  name: 'A',
  kind: 'bus',
  route: 'North',
  stop: '1',
  seats: '40',
  days: ['Mon', 'Tue'],
  inputs: ['Door', 'Fan'],
  area: ['1,1', '1,2', '2,2'],
};
const CHECK = 'Somebody has changed this meanwhile. Check it, then save again.';
const GONE = 'Somebody has deleted or changed this meanwhile. Open it again.';

/** A form over a listed bus. `others` is what somebody else has saved since it was opened. */
function open(bus = BUS) {
  // `null` plays a list that did not load, an empty array one that lacks the record. `ask` looks
  // at the signal when it is called, so a submit sees what was set after opening.
  const list = signal<readonly Bus[] | null>([bus]);
  const ask = vi.fn(() => of(list()));
  const told = vi.fn();
  const save = vi.fn<(bus: Bus, changed: readonly string[]) => Promise<Outcome<Bus>>>(async () => ({ done: true }));
  const common = { waitFor: (answer: unknown) => answer, presentToast: told };
  TestBed.configureTestingModule({ providers: [{ provide: CommonService, useValue: common }] });
  const form = TestBed.runInInjectionContext(() => {
    // The name can be edited, so it alone may not find the row again. If 'B' was sent for the row
    // opened as 'A' and the answer was lost, the list may hold 'B' by now: the second search finds
    // it by `sent`.
    const stored = storedRow<Bus, Bus>(
      () => bus,
      ask,
      (rows, { name }, sent) => rows.find(row => row.name === name) ?? rows.find(row => row.name === sent?.name),
    );
    return recordForm<Bus>({
      stored,
      record: () => stored()!,
      // Which fields there are depends on the entries: `seats` needs the kind 'bus', `inputs`
      // needs a route.
      fields: ({ kind, route }): FieldOf<Bus>[] => [
        { key: 'name', label: 'Name' },
        { key: 'kind', label: 'Kind', leads: true },
        { key: 'route', label: 'Route' },
        { key: 'stop', label: 'Stop', follows: 'route', required: true },
        { key: 'guide', label: 'Guide', follows: 'route' },
        ...(kind === 'bus' ? [{ key: 'seats', label: 'Seats' } as const] : []),
        { key: 'days', label: 'Days', kind: 'choices' },
        { key: 'area', label: 'Area', whole: true },
        ...(route ? [{ key: 'inputs', label: 'Inputs' } as const] : []),
      ],
      save,
    });
  });
  return {
    form,
    ask,
    save,
    told: () => told.mock.calls.flat(),
    // Builds on the row as it is listed now, so several calls add up. After `gone` it starts from
    // the opened row again.
    others: (change: Partial<Bus>) => list.update(rows => [{ ...(rows?.[0] ?? bus), ...change }]),
    gone: (rows: null | []) => list.set(rows),
    // Sets the fields in the order of the keys, so name a field before those that follow it, as
    // `route` before `stop`.
    enter: (bus: Partial<Bus>) => {
      for (const [key, value] of Object.entries(bus)) form.at(key as 'name').set(value as string);
    },
    saved: () => save.mock.lastCall?.[0],
    // Concerns the next save alone; those after it succeed again.
    loseAnswer: () =>
      save.mockImplementationOnce(async () => {
        TestBed.inject(LostAnswers).count++;
        return { tell: 'Failed' };
      }),
  };
}

test.each<[string, Partial<Bus>, Partial<Bus>, Partial<Bus>]>([
  ['another field', { route: 'South', stop: '5' }, { name: 'B' }, { name: 'B', route: 'South', stop: '5' }],
  ['the same field: the last save wins', { seats: '9' }, { seats: '8' }, { seats: '8' }],
  [
    'other entries of a set',
    { days: ['Mon', 'Wed'] },
    { days: ['Mon', 'Tue', 'Fri'] },
    { days: ['Mon', 'Fri', 'Wed'] },
  ],
  ['another place of a list', { inputs: ['Lid', 'Fan'] }, { inputs: ['Door', 'Pump'] }, { inputs: ['Lid', 'Pump'] }],
  [
    'a list that is one value: the last save wins',
    { area: ['1,1', '1,2', '3,3'] },
    { area: ['0,0', '1,2', '2,2'] },
    { area: ['0,0', '1,2', '2,2'] },
  ],
])('a save keeps what somebody else has changed: %s', async (_, theirs, mine, result) => {
  const { enter, form, others, save, saved } = open();
  enter(mine);
  others(theirs);
  expect(await form.submit()).toBe(true);
  expect(saved()).toEqual({ ...BUS, ...result });
  // The second argument names what the user has changed, without the fields taken over from the
  // stored row.
  expect(save.mock.lastCall![1]).toEqual(Object.keys(mine));
});

// The columns are the guide at opening, the route that they save, and the guide that is to be
// sent. Ann comes with their route, so she is taken over if that is South, as the user chose, and
// left out if it is North.
test.each([
  ['another route: it stays away', undefined, 'North', ''],
  ['the route that the user has chosen: it stays', undefined, 'South', 'Ann'],
  ['the same, in place of another choice', 'Tom', 'South', 'Ann'],
])('somebody else’s choice for %s', async (_, guide, route, result) => {
  const { enter, form, others, saved } = open({ ...BUS, guide });
  enter({ route: 'South', stop: '9' });
  others({ route, guide: 'Ann' });
  await form.submit();
  expect(saved()).toMatchObject({ route: 'South', stop: '9', guide: result });
});

test('what was touched and put back is no change, but is told to the server', async () => {
  const { enter, form, others, save } = open();
  enter({ name: 'B' });
  enter({ name: 'A' });
  others({ seats: '20' });
  others({ name: 'A' });
  await form.submit();
  expect(save).toHaveBeenCalledWith({ ...BUS, seats: '20' }, ['name']);
});

// The result is what the form shows after the refused save. Under their kind 'van' there is no
// `seats` field, so the typed 50 gives way to the stored 40, while the name 'B' stays. My stop 3
// was meant for North, so it yields to their South and 8.
test.each<[string, Partial<Bus>, Partial<Bus>, Partial<Bus>]>([
  [
    'a field that leads, with entries that it takes away',
    { kind: 'van' },
    { name: 'B', seats: '50' },
    { name: 'B', kind: 'van' },
  ],
  ['what has taken an entry away', { route: '' }, { name: 'B', inputs: ['Lid', 'Fan'] }, { name: 'B', route: '' }],
  ['what an entry depends on', { route: 'South', stop: '8' }, { stop: '3' }, { route: 'South', stop: '8' }],
])('shows first what can not be merged: %s', async (_, theirs, mine, result) => {
  const { enter, form, others, save, saved, told } = open();
  enter(mine);
  others(theirs);
  expect(await form.submit()).toBe(false);
  expect(save).not.toHaveBeenCalled();
  expect(told()).toEqual([CHECK]);
  expect(form.entered()).toEqual({ ...BUS, ...result });
  // The fault is expected at the first key of `theirs`, so each case has to begin with the field
  // that decides.
  const [field] = Object.keys(theirs) as 'kind'[];
  expect(form.at(field).fault()).toBe(CHECK);
  // The same submit now passes without a new entry, as their row has become the one that the form
  // compares with.
  expect(await form.submit()).toBe(true);
  expect(saved()).toEqual({ ...BUS, ...result });
});

test('checks the merged record before it is sent', async () => {
  const { enter, form, others, save } = open();
  enter({ name: 'B' });
  // The user has not touched `stop`; the merge alone leaves this required field empty.
  others({ stop: '' });
  expect(await form.submit()).toBe(false);
  expect(save).not.toHaveBeenCalled();
  expect(form.at('stop').fault()).toBe('Fill this in.');
});

test.each([
  ['deleted', [], GONE],
  ['not loaded', null, 'The data did not load'],
] as const)('saves nothing, and keeps the entries, if the record was %s', async (_, rows, message) => {
  const { enter, form, gone, save, told } = open();
  enter({ name: 'B' });
  gone(rows as null);
  expect(await form.submit()).toBe(false);
  expect(save).not.toHaveBeenCalled();
  expect([told(), form.entered().name]).toEqual([[message], 'B']);
});

test('reads the record once more if the session was renewed meanwhile', async () => {
  const { ask, enter, form, saved } = open();
  enter({ name: 'B' });
  // Only the first read renews the session and yields nothing; the second one gets the list.
  ask.mockImplementationOnce(() => {
    storageVariable.authentication += 'new';
    return of(null);
  });
  expect(await form.submit()).toBe(true);
  expect(saved()).toEqual({ ...BUS, name: 'B' });
});

test('after a lost answer, the stored record may be what was sent', async () => {
  const { enter, form, gone, loseAnswer, others, saved, told } = open();
  enter({ name: 'B', kind: 'van', route: 'South', stop: '9' });
  loseAnswer();
  expect(await form.submit()).toBe(false);
  gone(null); // reading fails once, and the save stays lost
  expect(await form.submit()).toBe(false);
  // The stored row now equals what was sent, so 'van' and 'South' count as the form's own save and
  // no check is asked for.
  others({ name: 'B', kind: 'van', route: 'South', stop: '9' });
  enter({ stop: '4', kind: 'bus' }); // corrected, and put back
  expect(await form.submit()).toBe(true);
  expect(saved()).toEqual({ ...BUS, name: 'B', route: 'South', stop: '4' });
  expect(told()).toEqual(['Failed', 'The data did not load']);
});

// 'taxi' is neither the opened 'bus' nor the sent 'van', so it must come from somebody else. The
// second submit therefore stops before `save`, which stays at one call.
test.each<[string, Partial<Bus>, Partial<Bus>]>([
  ['a field that leads', { kind: 'van' }, { kind: 'taxi' }],
  ['what an entry depends on', { stop: '3' }, { route: 'South', stop: '8' }],
])('after a lost answer, somebody else’s change is shown first, too: %s', async (_, mine, theirs) => {
  const { enter, form, loseAnswer, others, save, told } = open();
  enter(mine);
  loseAnswer();
  await form.submit();
  others(theirs);
  expect(await form.submit()).toBe(false);
  expect([save.mock.calls.length, told()]).toEqual([1, ['Failed', CHECK]]);
});
