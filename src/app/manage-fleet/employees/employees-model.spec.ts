/*
 * Tests the employee form the way a user meets it: open() builds the component on stubbed
 * services, and the tests then tick boxes, submit, and check what reached the saves stub, the
 * toast or the field's message. What counts as stored comes from row and from the associations
 * stub, which names the supervisor by vin. The stubs saves and shifts are shared by the whole
 * suite, so open() clears their recorded calls each time. A test has to await open() before it can
 * use the helpers, since they work on the rendered page.
 */
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { NEVER, type Observable, of } from 'rxjs';
import { GridFilterApi } from '../../components/grid-filter/grid-filter-api';
import { withNames } from '../../domain/employees';
import { Dialogs } from '../../services/dialogs';
import { FakeCommon } from '../../services/testing/fake-common';
import { signIn } from '../../services/testing/sign-in';
import { typing } from '../../services/testing/typing';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { ZonesApi } from '../../services/zones/zones-api';
import { CheckTree } from '../../shared-mod/check-tree/check-tree';
import { ShiftsApi } from '../shift-details/shifts-api';
import { EmployeeSave } from './employee-save';
import { EmployeesApi } from './employees-api';
import EmployeesModelComponent from './employees-model.component';

/**
 * Lacks EmployeeNameArabic, so a form opened with this row as it stands is incomplete; tests that
 * want a complete one spread the name in. RestDay ends with a comma, which must not become a
 * second, empty day.
 */
const row = withNames({
  vin: 'E1',
  EmployeeID: 'A-1',
  'Serial NO': '1',
  EmployeeName: 'Sara',
  vehiclemodel_model: 'Guard',
  DeviceIMEINo: '86',
  workingDaysPerMon: '26',
  avgSalaryPerHr: '20',
  ShiftName: 'Early',
  WorkZone: '5',
  RestDay: 'Friday,',
});

describe('the form of an employee', () => {
  const saves = {
    add: vi.fn(async () => false),
    read: async () => [{ row: { ...row, EmployeeNameArabic: 'سارة' }, lists: {} }],
    edit: vi.fn(async (..._: unknown[]) => true),
  };
  const shift = (shiftId: number, shiftName: string) => ({ shiftId, shiftName });
  const shifts = vi.fn((): Observable<unknown> => of([shift(1, 'Early'), shift(2, 'Late')]));

  async function open(inputs: object) {
    // Forgets recorded calls but keeps replies set with mockReturnValue. Counts therefore start at
    // zero in each open(), while a swapped reply of shifts lives on until it is set again.
    vi.clearAllMocks();
    const common = new FakeCommon();
    const people = { managers: () => of(['ann', 'bob']), associations: () => of({ E1: 'bob' }) };
    // The keys carry a suffix, but the form is expected to work with the bare numbers '5' and '6',
    // as WorkZone in row does.
    const areas = { '5-freeForm': { name: 'Yard' }, '6-freeForm': { name: 'Gate' } };
    TestBed.configureTestingModule({
      providers: [
        common.provider,
        { provide: EmployeeSave, useValue: saves },
        { provide: EmployeesApi, useValue: { types: () => of([]), newId: () => of('E9') } },
        { provide: ShiftsApi, useValue: { list: shifts } },
        { provide: ZonesApi, useValue: { catalogue: () => of({ Freeform: areas }) } },
        { provide: VehicleListsApi, useValue: { devices: () => of(['87']) } },
        { provide: GridFilterApi, useValue: people },
        { provide: Dialogs, useValue: { open: async () => undefined } },
      ],
    });
    signIn();
    const fixture = TestBed.createComponent(EmployeesModelComponent);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    const { settle, submit } = typing(fixture);
    const field = (label: string) =>
      [...page.querySelectorAll('app-field')].find(each => each.querySelector('label')!.textContent.trim() === label)!;
    // Taken as an instance, so that tests read and set its ticked signal directly instead of
    // clicking through the tree.
    const zones: CheckTree = fixture.debugElement.query(By.directive(CheckTree)).componentInstance;
    return {
      common,
      field,
      zones,
      // Includes the box "Select all" if it is ticked, in the order of the page.
      ticked: (label: string) =>
        [...field(label).querySelectorAll('label.pick')]
          .filter(each => each.querySelector('input')!.checked)
          .map(each => each.textContent!.trim()),
      // Clicks the first label or button whose whole text matches. Pass a field as `at` where the
      // same text can occur in several fields, as "Select all" does.
      press: async (text: string, at: Element = page) => {
        const all = [...at.querySelectorAll<HTMLElement>('label.pick, button')];
        all.find(each => each.textContent!.trim() === text)!.click();
        await settle();
      },
      submit,
    };
  }

  it('begins with what is stored, and asks for the name that is missing', async () => {
    const { common, ticked, zones, submit } = await open({ mode: 'edit', selectedRow: row });
    expect(['Supervisor', 'Shift Name', 'Rest Day'].map(ticked)).toEqual([['bob'], ['Early'], ['Friday']]);
    expect([...zones.ticked()]).toEqual(['5']);
    await submit();
    expect(common.presentToast).toHaveBeenCalledExactlyOnceWith('Please Enter Mandatory Fields');
    expect(saves.edit).not.toHaveBeenCalled();
  });

  it('saves a listed employee while lists still load, but adds nobody without a shift', async () => {
    shifts.mockReturnValue(NEVER);
    // Registered before anything can fail, so the usual shifts come back even if an expectation
    // throws; otherwise later tests would wait for a list that never answers.
    onTestFinished(() => void shifts.mockReturnValue(of([shift(1, 'Early'), shift(2, 'Late')])));
    const { submit } = await open({ mode: 'edit', selectedRow: { ...row, EmployeeNameArabic: 'سارة' } });
    await submit();
    expect(saves.edit).toHaveBeenCalledOnce();
    // A test bed that has created a component refuses to be configured again, and the second
    // open() configures it.
    TestBed.resetTestingModule();
    const { field, submit: add } = await open({ mode: 'add' });
    await add();
    expect(field('Shift Name').textContent).toContain('Choose a shift.');
  });

  it('ticks all at once, and keeps the ticks when a shift is added', async () => {
    const selectedRow = { ...row, EmployeeNameArabic: 'سارة' };
    const { field, ticked, press, zones, submit } = await open({ mode: 'edit', selectedRow });
    await press('Select all', field('Shift Name'));
    expect(ticked('Shift Name')).toEqual(['Select all', 'Early', 'Late']);
    shifts.mockReturnValue(of([shift(1, 'Early'), shift(2, 'Late'), shift(3, 'Night')]));
    await press('Add shift');
    // The two ticks survive the reload, but "Select all" goes out: with Night there are three
    // shifts and only two are ticked.
    expect(ticked('Shift Name')).toEqual(['Early', 'Late']);
    await press('Night');
    await press('Early');
    // Given in the order 6, 5 but expected as 5, 6 below: zones are sent in the order of the list,
    // not of the ticking.
    zones.ticked.set(new Set(['6', '5']));
    await submit();
    const [entered, changed] = saves.edit.mock.lastCall!;
    expect(entered).toMatchObject({ shifts: ['2', '3'], zones: ['5', '6'], supervisors: ['bob'] });
    // The supervisors are sent along in `entered` but not named here, because nobody touched them.
    expect(changed).toEqual(['shifts', 'zones']);
  });

  it('saves nobody without the chosen shift that somebody else has deleted meanwhile, before the user sees it', async () => {
    const selectedRow = { ...row, EmployeeNameArabic: 'سارة' };
    const { common, field, press, submit } = await open({ mode: 'edit', selectedRow });
    await press('Late', field('Shift Name'));
    await press('Early', field('Shift Name'));
    // Stands for the state on the server at the moment of saving: Late is gone from the shifts. As
    // only Late was ticked, no valid shift remains, so the save has to stop and the field has to
    // ask again.
    vi.spyOn(saves, 'read').mockResolvedValueOnce([{ row: selectedRow, lists: { shifts: [shift(1, 'Early')] } }]);
    await submit();
    expect(saves.edit).not.toHaveBeenCalled();
    expect(common.presentToast).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('Somebody has changed this'));
    expect(field('Shift Name').textContent).toContain('Choose a shift.');
  });
});
