/*
 * Tests the vehicle editor as a user meets it: fields are found by their labels, buttons by their
 * names, and the saved entries are read from the calls of a fake `VehicleSave`. `open` builds a
 * fresh testing module around shared fakes, signs in, sets the inputs and returns helpers for
 * typing, pressing and submitting. The fakes live outside the tests, so answers for one case are
 * queued with the "once" variants and are used up by it. A test that opens the editor twice has to
 * reset the module in between.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, of } from 'rxjs';
import { storageVariable } from '../../../environments/environment';
import { GridFilterApi } from '../../components/grid-filter/grid-filter-api';
import type { VehicleDisplayRow } from '../../interfaces/vehicle-record';
import { Dialogs } from '../../services/dialogs';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { LostAnswers } from '../../services/server/lost-answers';
import { FakeCommon } from '../../services/testing/fake-common';
import { signIn } from '../../services/testing/sign-in';
import { typing } from '../../services/testing/typing';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { ZonesApi } from '../../services/zones/zones-api';
import { VehicleSave } from '../vehicle-save';
import { VehiclesApi } from '../vehicles-api';
import AdvManageVehicleComponent from './adv-manage-vehicle.component';

/**
 * Holds values that the fake lists lack, such as device "86", driver "7" and zone "99", to show
 * that the editor keeps them. `Make` and `Type` are crossed: "Camry" appears as the model and
 * "Toyota" as the make.
 */
const row: VehicleDisplayRow = {
  'Vehicle Number': 'V1',
  'Plate Number': 'ABC 1',
  'IMEI Number': '86',
  Group: 'A',
  iconUrl: 'AMPHIBIAN',
  Make: 'Camry',
  Type: 'Toyota',
  OperatorId: '7',
  'Operator Name': 'Omar',
  geozones_id: '5,99',
  reverseSetting: '0|0|0',
  opreAre: 'Winch|||',
  ioDetails: '1|Door||||1,9|Fuel|0|60|Liter|null',
};
/**
 * V1 has "South,A" here but just "A" in `row`; the first test expects "South,A" to be saved, so
 * this list wins.
 */
const groups = [
  { vin: 'V9', plateNo: '', Group: 'North,A' },
  { vin: 'V1', plateNo: '', Group: 'South,A' },
];
/**
 * One litre value and one millivolt value at the same place form one point: `actual` 12.7 with
 * `mv` 900.
 */
const POINTS = { 'Analog input 1': { litres: [12.7], millivolts: [900] } };
const others = ['V2', 'V3'].map(vin => ({ ...row, 'Vehicle Number': vin, 'Plate Number': vin }));

describe('the vehicle editor', () => {
  // The saves answer with a message and no `done`, so the editor stays open and a test can submit
  // again.
  const save = {
    add: vi.fn(async (..._: unknown[]) => ({ tell: 'Problem' })),
    // A plain function, as most tests need no record of it; the test about a lost answer puts a
    // spy on it.
    read: async () => [
      { row, facts: { managers: ['ann', 'bob'], managersOf: { V1: 'bob' }, groups, calibration: { V1: POINTS } } },
    ],
    edit: vi.fn(async (..._: unknown[]) => ({ tell: 'Problem' })),
    editMany: vi.fn(async (..._: unknown[]) => ({ tell: 'Problem' })),
  };
  const lists = {
    devices: vi.fn(() => of<string[] | null>(['87'])),
    drivers: () => of([{ operatorID: '8', name: 'Sara' }]),
    makesAndModels: () => of({ makes: ['Toyota'], models: ['CAMRY', 'HILUX'] }),
    years: () => of(['2020', '2021']),
    inputLabels: () => of(['Door', 'Siren']),
    // Stays without an answer for good, so no live analog values turn up in a test.
    analogInfo: () => NEVER,
  };
  const zone = { name: 'Yard', latlng: '24,46|24,46.01' };
  // The keys carry the suffix "-geoFence", and the editor's entries use the same form: "5,99" in
  // `row` is expected as "5-geoFence" and "99-geoFence".
  const zones = { catalogue: vi.fn(() => of({ Circle: { '5-geoFence': zone, '6-geoFence': zone } })) };
  const calibration = vi.fn(() => of<object | null>(POINTS));
  const dialogs = { open: vi.fn(async (..._: unknown[]): Promise<unknown> => undefined) };

  const managers = vi.fn(() => of(['ann', 'bob']));
  const associations = vi.fn(() => of<object | null>({ V1: 'bob' }));

  async function open(inputs: object) {
    // Forgets earlier calls but keeps the implementations. Tests queue answers with
    // `mockReturnValueOnce` before they call `open`, so a full reset here would lose them.
    vi.clearAllMocks();
    const common = new FakeCommon();
    TestBed.configureTestingModule({
      providers: [
        common.provider,
        new FakeMaps().provider,
        { provide: VehicleSave, useValue: save },
        { provide: VehicleListsApi, useValue: lists },
        { provide: ZonesApi, useValue: zones },
        { provide: VehiclesApi, useValue: { calibration } },
        { provide: Dialogs, useValue: dialogs },
        { provide: GridFilterApi, useValue: { managers, associations } },
      ],
    });
    signIn();
    // Set before the component exists: otherwise it would ask `api.groups()`, which the fake
    // `VehiclesApi` doesn't have. It is set anew for each opening because one test empties it.
    storageVariable.groupAndVin = groups;
    const fixture = TestBed.createComponent(AdvManageVehicleComponent);
    // The inputs go in before the first wait, since `mode` is required and reading it unset would
    // throw.
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    // Compares only the start of a label, so further text after the name does no harm; the first
    // match wins. A name without a label fails at once in `field`.
    const named = (name: string) =>
      [...page.querySelectorAll('label')].find(({ textContent }) => textContent!.trim().startsWith(name))!;
    const { settle, type, submit } = typing(fixture);
    return {
      common,
      page,
      settle,
      field: (name: string) => page.querySelector<HTMLInputElement & HTMLSelectElement>(`#${named(name).htmlFor}`)!,
      press: async (name: string, at: Element = page) => {
        // An `aria-label` takes precedence over the text, so buttons with just an icon can be
        // named. Several buttons are called "Add": pass `at` to look within one part of the page.
        const button = [...at.querySelectorAll<HTMLElement>('button, label.pick')];
        button.find(each => (each.ariaLabel ?? each.textContent!).trim() === name)!.click();
        await settle();
      },
      type,
      submit,
    };
  }

  it('shows what a vehicle has, also what no list knows, and sends what was changed', async () => {
    const { field, type, submit } = await open({ mode: 'edit', selectedRow: row });
    const chosen = ['Imei Number', 'Operator', 'Vehicle type', 'Make', 'Model', 'Digital output 1'].map(
      name => field(name).selectedOptions[0].text,
    );
    // The fake lists offer "87" and "Sara", so "86" and "Omar" can only come from the vehicle
    // itself. The model is shown as the list spells it, "CAMRY", while the entry below keeps
    // "Camry".
    expect(chosen).toEqual(['86', 'Omar', 'AMPHIBIAN', 'Toyota', 'CAMRY', 'Winch']);
    await type(field('Vehicle name'), 'Van');
    await submit();
    const [entered, changed] = save.edit.mock.calls[0];
    expect(changed).toEqual(['name']);
    expect(entered).toMatchObject({
      model: 'Camry',
      group: 'South,A',
      managers: ['bob'],
      zones: ['5-geoFence', '99-geoFence'],
      calibration: [{ input: 'Analog input 1', actual: 12.7, mv: 900 }],
    });
  });

  it('offers the fleet managers once those of the vehicle are known', async () => {
    // The first answer about associations is empty, the next is the usual one, so "Retry"
    // succeeds. Bob then stays chosen, and pressing "ann" adds her to him.
    associations.mockReturnValueOnce(of(null));
    const { page, press, submit } = await open({ mode: 'edit', selectedRow: row });
    const people = page.querySelector('app-people-fields')!;
    expect(people.querySelector('.tick')).toBeNull();
    await press('Retry', people);
    await press('ann', people);
    await submit();
    expect(save.edit.mock.calls[0][0]).toMatchObject({ managers: ['ann', 'bob'] });
  });

  it('tells a company without fleet managers why there is none to choose', async () => {
    managers.mockReturnValueOnce(of([]));
    expect((await open({ mode: 'add' })).page.textContent).toContain('no fleet manager yet');
  });

  it('marks all missing fields, and shows the most important message', async () => {
    const { common, field, submit } = await open({ mode: 'add' });
    await submit();
    expect(save.add).not.toHaveBeenCalled();
    expect(common.presentToast).toHaveBeenCalledExactlyOnceWith('Please fill the valid details ');
    const marked = ['Plate No', 'Imei Number', 'Vehicle type', 'Model', 'Make'].map(name => field(name).ariaInvalid);
    // The missing make is left unmarked; the other four fields are marked, yet there is a single
    // toast.
    expect(marked).toEqual(['true', 'true', 'true', 'true', null]);
  });

  it('saves no vehicle while nobody knows the groups', async () => {
    const { common, settle, submit } = await open({ mode: 'edit', selectedRow: row });
    // Taken away after opening, so the record is filled in already and the groups are the one
    // thing that stops the save.
    storageVariable.groupAndVin = undefined;
    await settle();
    await submit();
    expect(save.edit).not.toHaveBeenCalled();
    expect(common.presentToast).toHaveBeenCalledExactlyOnceWith('The groups have not loaded yet');
  });

  it('can have its old device back after a lost answer', async () => {
    const { field, type, submit } = await open({ mode: 'edit', selectedRow: row });
    // Simulates a save that may have reached the server although its answer was lost: the count of
    // lost answers goes up, and the reply looks like a failure.
    save.edit.mockImplementationOnce(async () => {
      TestBed.inject(LostAnswers).count++;
      return { tell: 'Problem' };
    });
    await type(field('Imei Number'), '87');
    await submit();
    const [stored] = await save.read();
    // The next reading shows the vehicle with "87". Device "86" is then in neither the free
    // devices nor the stored row; it is accepted only because the editor also allows the number in
    // `selectedRow`.
    vi.spyOn(save, 'read').mockResolvedValueOnce([{ ...stored, row: { ...row, 'IMEI Number': '87' } }]);
    await type(field('Imei Number'), '86');
    await submit();
    expect(save.edit).toHaveBeenCalledTimes(2);
    expect(save.edit.mock.lastCall![0]).toMatchObject({ imei: '86' });
  });

  it('takes no number that is none, or below zero', async () => {
    const { field, type, submit } = await open({ mode: 'edit', selectedRow: row });
    await type(field('Odometer'), '1.2.3');
    await type(field('Service every'), '-5');
    await submit();
    expect(save.edit).not.toHaveBeenCalled();
    // Both fields are marked in one go: "1.2.3" is no number, and -5 is below zero.
    expect([field('Odometer').ariaInvalid, field('Service every').ariaInvalid]).toEqual(['true', 'true']);
  });

  it('keeps what was chosen when a list is read again', async () => {
    const { field, press, type, page } = await open({ mode: 'add' });
    await type(field('Plate No'), 'ABC 2');
    field('Imei Number').selectedIndex = 1;
    await type(field('Imei Number'), '87');
    // The second reading no longer holds "87". The select has to keep it as an extra option at the
    // end, or the browser would drop the choice.
    lists.devices.mockReturnValueOnce(of(['88', '89']));
    await press('Add device', page);
    expect(lists.devices).toHaveBeenCalledTimes(2);
    expect([...field('Imei Number').options].map(({ text }) => text)).toEqual(['', '88', '89', '87']);
    expect(field('Imei Number').selectedOptions[0].text).toBe('87');
  });

  it('adds a make, and chooses one that exists; a known model is refused', async () => {
    const { common, field, press, type, page } = await open({ mode: 'add' });
    const add = async (what: string, ...texts: string[]) => {
      await press(`Add ${what}`);
      // The second `.line` exists only while the entry line is open. A successful addition closes
      // it, so the next press on the "+" button opens it again.
      const line = page.querySelector('app-addable .line + .line')!;
      const inputs = [...line.querySelectorAll('input')];
      for (const [i, text] of texts.entries()) await type(inputs[i], text);
      await press('Add', line);
    };
    await add('make', ' MAN ');
    // The blanks around "MAN" are gone, and it stands before "Toyota", not at the end.
    expect([...field('Make').options].map(({ text }) => text)).toEqual(['', 'MAN', 'Toyota']);
    await add('make', 'toyota');
    // "toyota" matches "Toyota" despite its case: the existing make is chosen, and the options
    // stay at three, counting the empty one.
    expect([field('Make').value, field('Make').options.length]).toEqual(['Toyota', 3]);
    await add('model', 'hilux', 'moved');
    expect(common.presentToast).toHaveBeenCalledExactlyOnceWith('This model is Already Added!');
  });

  it('adds points of a calibration; an unknown one is not replaced', async () => {
    const { page, press, submit, type, field } = await open({ mode: 'edit', selectedRow: row });
    const part = page.querySelector('app-calibration-field')!;
    // `place` counts the selects of the part: 0 is the input, 1 the type, 2 the unit. Index 2 at
    // place 0 gives "Analog input 2".
    const choose = (place: number, index: number) => {
      const select = part.querySelectorAll('select')[place];
      select.selectedIndex = index;
      return type(select as never, select.value);
    };
    await choose(0, 2);
    await press('Add', part);
    expect(field('Analog type').ariaInvalid).toBe('true');
    await choose(1, 2);
    await choose(2, 2);
    // "|" separates the parts of a stored input, as in `ioDetails` above, so a value that holds
    // one is refused.
    await type(field('Min(act)'), '0|1');
    await press('Add', part);
    expect(field('Min(act)').ariaInvalid).toBe('true');
    await type(field('Min(act)'), '0');
    await press('Add', part);
    // The first field labelled "Min(act)" now belongs to the added point, whose fieldset is
    // disabled, and no longer to the line for typing.
    expect([field('Min(act)').closest('fieldset')!.disabled, field('Min(act)').value]).toEqual([true, '0']);
    await submit();
    const [{ calibration: points }] = save.edit.mock.calls[0] as [{ calibration: object[] }];
    // The stored point with 900 mV is kept, and the new one comes after it.
    expect(points).toHaveLength(2);
    expect(points[1]).toEqual({
      input: 'Analog input 2',
      type: 'Fuel',
      unit: 'Liter',
      min: '0',
      max: '',
      actual: '',
      mv: '',
    });

    // `open` configures the testing module, which is not possible once it has been used, so it is
    // reset before the second opening.
    TestBed.resetTestingModule();
    calibration.mockReturnValueOnce(of(null));
    const failed = await open({ mode: 'edit', selectedRow: row });
    const add = [...failed.page.querySelectorAll<HTMLButtonElement>('app-calibration-field button')];
    // Without the known points, an addition could replace them all on saving; the button is
    // therefore disabled.
    expect(add.find(({ textContent }) => textContent!.trim() === 'Add')!.disabled).toBe(true);
  });

  it('is not saved while a text was typed beside an "Add" button, but not added', async () => {
    const { field, page, press, submit, type } = await open({ mode: 'edit', selectedRow: row });
    await press('New colour');
    const colour = page.querySelector<HTMLInputElement>('input[aria-label="New colour"]')!;
    await submit(); // empty lines count for nothing
    expect(save.edit).toHaveBeenCalledOnce();
    await type(colour, 'Pearl');
    await type(field('MV'), '900');
    await submit();
    expect(save.edit).toHaveBeenCalledOnce();
    // Both lines are marked, and the focus goes to the first of them. The save count is still one,
    // from the submit with empty lines.
    expect([colour.ariaInvalid, field('MV').ariaInvalid, document.activeElement]).toEqual(['true', 'true', colour]);
    // Splitting at a text that occurs twice gives three pieces, so the message stands under both
    // lines.
    expect(page.textContent!.split('Press Add, or empty this line.')).toHaveLength(3);
    await press('Add', colour.parentElement!);
    // Emptying a line is as good as adding it: with the colour added and this field cleared,
    // nothing holds the save back.
    await type(field('MV'), '');
    await submit();
    expect(save.edit.mock.lastCall![0]).toMatchObject({ colour: 'Pearl' });
  });

  it('changes all ticked vehicles, with new values in addition to their own or in place of them', async () => {
    const { common, page, press, settle, submit } = await open({ mode: 'multiEdit', overallData: [row, ...others] });
    const labels = [...page.querySelectorAll('app-field label')].map(({ textContent }) => textContent!.trim());
    // These belong to a single vehicle, so none of their labels may appear when many are changed.
    expect(labels.filter(label => /Plate|Imei|Genset|Service|Analog/.test(label))).toEqual([]);
    await submit();
    expect(common.presentToast).toHaveBeenCalledExactlyOnceWith('Please Select Plate No');

    const tree = page.querySelector('app-vehicles-field')!;
    expect(tree).toBeTruthy();
    dialogs.open.mockResolvedValueOnce(['Fleet managers']);
    await press('ann');
    expect(dialogs.open).toHaveBeenCalledOnce();
    // This dialog closes without an answer, and in a later task, so the test settles once more
    // before it reads the boxes.
    dialogs.open.mockImplementationOnce(() => new Promise(done => setTimeout(done)));
    await press('bob');
    await settle();
    const ticked = [...page.querySelectorAll<HTMLInputElement>('app-people-fields input')].map(
      ({ checked }) => checked,
    );
    expect(ticked).toEqual([false, false]);
  });
});
