/*
 * Tests the vehicle form from typed entries to the requests it sends, with only the HTTP layer and
 * a few services faked. `open` builds the form and returns helpers that type, save and read the
 * text; `answers` decides what the server replies and `sent` records what it was asked. Tests
 * change `answers` between two tries to play a lost reply, a colleague's change or a late lookup.
 * Two tables at the end check how single replies are interpreted, without a form.
 */
import { TestBed } from '@angular/core/testing';
import { isObservable, of, Subject, throwError } from 'rxjs';
import type { Form } from '../../components/record-form/form';
import type { FleetAssetCard } from '../../interfaces/fleet-form';
import { AjaxService } from '../../services/ajax.service';
import { Dialogs } from '../../services/dialogs';
import { FakeCommon } from '../../services/testing/fake-common';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { signIn } from '../../services/testing/sign-in';
import { VehicleId } from '../../services/vehicle/vehicle-id';
import type { FleetEntries } from './entries';
import { removed, stocked } from './fleet-api';
import FleetFormComponent from './fleet-form.component';

const NEW = '359710049095095';
const FREE = '865200962200003';
/**
 * The server sends some answers as text that holds JSON, so the fake returns a string here and
 * leaves the parsing to the code under test.
 */
const twice = (answer: object) => JSON.stringify(answer);

describe('the form for a vehicle and its device', () => {
  const common = new FakeCommon();
  const fleet = new FakeFleet();
  /** The answers by the end of each call's address. The calls that were made are noted in `asked`. */
  let answers: Record<string, unknown>;
  let sent: [name: string, body: unknown][];

  // `common` and `fleet` are shared by all tests of this block, so their recorded calls must be
  // cleared. `answers` is built anew because tests overwrite its entries.
  beforeEach(() => {
    vi.clearAllMocks();
    sent = [];
    answers = {
      'imei/list': JSON.stringify([FREE, '865200962200004']),
      'validate/imei': '{"message":"Imei Not Available"}',
      'branch/inventory': twice({ result: 'persisted successfully' }),
      getimeiDetails: { manufacturerName: 'M2', modelName: 'FM2200', provider: 'STC', simCardNo: '8996' },
      assignimei: { devicestatus: 'persisted' },
      'add/vehicle': 'persisted',
      addassetlocation: twice({ message: 'Success', geozone: 'Success', geoId: 44 }),
      associate: 'success',
      config: 'Done',
      assettype: ['CAR', 'REFRIGERATOR'],
      fleetmanager: [{ fleetManager: 'ann' }, { fleetManager: 'bob' }],
    };
  });

  async function open(value?: FleetAssetCard) {
    // The query is cut off and the first key that ends the address wins; an address without a key
    // is answered with null. Answers are looked up at the time of the call, so a test can change
    // them between two saves. Calls without a body are answered but not noted in `sent`.
    const call = (url: string, body?: unknown) => {
      const name = Object.keys(answers).find(end => url.split('?')[0].endsWith(end)) ?? '';
      if (body) sent.push([name, body]);
      const answer = answers[name];
      return isObservable(answer) ? answer : of(answer ?? null);
    };
    // Whatever method starting with `ajax` the code calls, it gets the same fake; other properties
    // are undefined.
    const ajax = new Proxy({}, { get: (_, name) => (String(name).startsWith('ajax') ? call : undefined) });
    TestBed.configureTestingModule({
      providers: [
        common.provider,
        fleet.provider,
        { provide: AjaxService, useValue: ajax },
        { provide: Dialogs, useValue: {} },
        { provide: VehicleId, useValue: { draw: async () => 'centralregion101' } },
      ],
    });
    signIn();
    const fixture = TestBed.createComponent(FleetFormComponent);
    fixture.componentRef.setInput('value', value);
    await fixture.whenStable();
    // fills in the form itself, not its fields on the screen: these have tests of their own
    const { form } = fixture.componentInstance as unknown as { form: Form<FleetEntries> };
    return {
      form,
      text: () => (fixture.nativeElement as HTMLElement).textContent,
      // All values are set before the form settles once, so they act as one change. Entries that
      // must follow a reaction of the form need a second call.
      enter: async (typed: Record<string, unknown>) => {
        for (const [name, text] of Object.entries(typed)) form.at(name as 'imei').set(text as string);
        await fixture.whenStable();
      },
      save: async () => {
        const saved = await form.submit();
        await fixture.whenStable();
        return saved;
      },
    };
  }
  const VEHICLE = { imei: NEW, simNo: '8996', plate: 'TST 1000', category: 'CAR', managers: ['ann'] };
  // The lookup of the device is left out, so that only the calls of the saving steps are compared.
  const steps = () => sent.map(([name]) => name).filter(name => name !== 'validate/imei');
  const said = () => common.presentToast.mock.calls.map(([words]) => words);

  it('brings a new device into stock, to the company and into a vehicle, and then sends nothing more', async () => {
    const { enter, save, text } = await open();
    await enter(VEHICLE);
    expect(text()).toContain('New here');
    expect(await save()).toBe(true);
    expect(steps()).toEqual(['branch/inventory', 'getimeiDetails', 'assignimei', 'add/vehicle']);
    // Maker and model were never typed: they come from the answer to `getimeiDetails`, which is
    // read after the device was stocked. In the next request `emailId` is `bob` because it names
    // the managers who were not chosen, and `ann` was.
    expect(sent.at(-2)![1]).toMatchObject([{ manufacture: 'M2', modal: 'FM2200', provider: 'STC', simno: '8996' }]);
    expect(sent.at(-1)![1]).toMatchObject({
      vin: 'centralregion101',
      plateNo: 'TST 1000',
      imeiNo: NEW,
      type: 'BikeApp',
      emailId: 'bob',
    });
    expect(said()).toEqual(['Your imei assign successfully', ' Vehicle added successfully!']);
    // The form is still open, but the vehicle was added: the count stays at four.
    await save();
    expect(steps()).toHaveLength(4);
  });

  it('tells a company without fleet managers why there is none to choose', async () => {
    const missing = 'no fleet manager yet';
    expect((await open()).text()).not.toContain(missing);
    // A test module can't be configured again once it has been used, so the second form needs a
    // reset.
    TestBed.resetTestingModule();
    answers['fleetmanager'] = [];
    expect((await open()).text()).toContain(missing);
  });

  it('goes on where it stopped', async () => {
    const { enter, save, form } = await open();
    await enter(VEHICLE);
    answers['add/vehicle'] = null;
    expect(await save()).toBe(false);
    expect([said().at(-1), form.entered().plate]).toEqual([
      ' Vehicle not added, Please check the details ',
      'TST 1000',
    ]);
    // after the first try, the device is in stock and belongs to the company
    answers['validate/imei'] = '{"message":"Imei Available"}';
    // An empty list means the first try left no vehicle behind, so only the creation is sent
    // again. The assignment isn't repeated, although the chain would otherwise call it for any
    // device.
    answers['centralregion/demo'] = [];
    sent = [];
    expect(await save()).toBe(false);
    expect(steps()).toEqual(['add/vehicle']);

    // meanwhile somebody else has put the device into a vehicle
    const vehicle = { vin: 'centralregion777', plateNo: 'TST 1000', imeiNo: NEW };
    // This id was not drawn by the form, so a matching plate and IMEI are not enough to count the
    // vehicle as its own.
    answers['centralregion/demo'] = [vehicle];
    expect(await save()).toBe(false);

    // the vehicle was created although the answer was lost
    answers['centralregion/demo'] = [{ ...vehicle, vin: 'centralregion101' }];
    // The vehicle in the list has the form's own id, but was sent with TST 1000. Changed entries
    // must not be reported as saved, as the server has the old ones.
    await enter({ plate: 'TST 2000' });
    expect(await save()).toBe(false);
    expect(said().at(-1)).toBe('The vehicle was added with your first entries.');
    await enter({ plate: 'TST 1000' });
    // `add/vehicle` is still answered with null, so this success can only come from finding the
    // vehicle in the list. The two calls counted below are those of the second and third tries.
    expect(await save()).toBe(true);
    expect(steps()).toEqual(['add/vehicle', 'add/vehicle']);
  });

  it('shows the SIM card of a device that is in stock by now, and lets nobody change it in vain', async () => {
    const { enter, save, form } = await open();
    await enter({ ...VEHICLE, simNo: '8996' });
    // Stocking and reading succeed before this step fails, so the device is known by then and its
    // SIM card becomes read-only.
    answers['assignimei'] = { devicestatus: 'failed' };
    expect(form.at('simNo').field().locked).toBeFalsy();
    expect(await save()).toBe(false);
    expect([form.at('simNo').value(), form.at('simNo').field().locked]).toEqual(['8996', true]);
  });

  it('fills in a device that lies in stock, whatever an older answer says', async () => {
    const late = new Subject<string>();
    answers['validate/imei'] = late;
    const { enter, save, form } = await open();
    await enter({ ...VEHICLE, maker: 'M9' });
    answers['validate/imei'] = '{"message":"Imei Available","simcardNo":"77","deviceManufacturer":"M1"}';
    await enter({ imei: FREE });
    // This answer belongs to the first IMEI and arrives after that of the second. It must not undo
    // SIM card 77 and maker M1; the typed M9 was dropped when the device changed.
    late.next('{"message":"Imei Not Available"}');
    expect([form.entered().simNo, form.entered().maker]).toEqual(['77', 'M1']);
    await save();
    expect(steps()).toEqual(['assignimei', 'add/vehicle']);
  });

  // The first IMEI has 14 digits instead of 15. The second row has a place but no address, and a
  // cooled vehicle needs both; either one missing gives the same toast.
  it.each([
    [{ imei: '35971004909509' }, 'Please enter 15 digit imei number'],
    [{ category: 'REFRIGERATOR', place: '24.7,46.7' }, 'Please enter assert location and address'],
  ])('sends nothing with %j', async (typed, words) => {
    const { enter, save } = await open();
    await enter({ ...VEHICLE, ...typed });
    await save();
    expect([steps(), said()]).toEqual([[], [words]]);
  });

  it('makes a zone of the place where a cooled vehicle belongs', async () => {
    const { enter, save } = await open();
    await enter({ ...VEHICLE, category: 'REFRIGERATOR', place: '24.7,46.7', circle: '24.7,46.7|24.7,46.8' });
    await enter({ address: 'Hall 4' });
    await save();
    // The zone is saved in the background after `save` has resolved, so the test waits for the
    // last toast before it looks at the calls.
    await vi.waitFor(() => expect(said()).toContain('Alerts are enabled'));
    expect(steps().slice(-3)).toEqual(['addassetlocation', 'associate', 'config']);
    const [, place] = sent.find(([name]) => name === 'addassetlocation')!;
    expect(place).toMatchObject({ location: '24.7,46.7|Hall 4', latlng: '24.7,46.7|24.7,46.8', zone: 'TST 1000' });
  });

  it.each([
    ['Updated', true, ' Vehicle updated successfully!'],
    ['Failed', false, ' Vehicle not added !'],
    [throwError(() => new Error('lost')), false, ' Vehicle not added !'],
  ])('changes a vehicle: %s', async (reply, saved, words) => {
    const card: FleetAssetCard = {
      vin: 'V1',
      plateNo: 'KHB 1207',
      iconUrl: 'CAR',
      alerts: ['ann'],
      submit: 'available',
    };
    answers['update/vehicleinfo'] = reply;
    const { enter, save } = await open(card);
    await enter({ odometer: '20' });
    // Only the odometer was typed, so the request must carry the colleague's driver D2 and not the
    // empty one the form was opened with.
    answers['centralregion/demo'] = [{ ...card, operator: 'D2' }]; // a colleague has given it a driver meanwhile
    expect([await save(), said()]).toEqual([saved, [words]]);
    expect(sent.at(-1)![1]).toMatchObject({ odometer: '20', operatorID: 'D2', checkedUser: 'ann' });
    // The fleet is loaded again only after a successful change; a refusal and a lost connection
    // both leave it alone.
    expect(fleet.refresh).toHaveBeenCalledTimes(saved ? 1 : 0);
  });
});

/**
 * Imitates Angular's error response for a body that isn't JSON: the plain text ends up in
 * `error.text` even with status 200. The status therefore has to decide, and `persisted` with 500
 * is still a failure.
 */
const text = (text: string, status = 200) => ({ status, statusText: '', url: '', error: { text } });

// If both numbers exist already, the IMEI is the one reported. An answer that names neither falls
// back to the advice about the SIM number.
it.each([
  [null, 'away'],
  ['{"result":"error"}', 'refused'],
  ['{"result":"persisted successfully"}', 'done'],
  ['{"imeiNo":"exists","simCardNo":"exists"}', { refused: 'Imei number already exists' }],
  ['{"simCardNo":"exists"}', { refused: 'Sim number already exists' }],
  ['{}', { refused: 'Please check the sim number' }],
])('a new device answered with %s is in stock, or not: %j', (reply, result) => expect(stocked(reply)).toEqual(result));

it.each([
  [text('persisted'), 'Deleted successfully'],
  [text('Operator is already Associated'), 'Associated operator cannot be deleted'],
  [text('persisted', 500), 'Error in deleting'],
  ['', 'Error in deleting'],
])('a deletion answered with %j says "%s"', (reply, tell) => expect(removed(reply).tell).toBe(tell));
