/*
 * Checks the requests built for a device and for a vehicle, and the list of managers still to
 * choose from. Records are compared as JSON text or as joined field names, because toEqual would
 * ignore the order of the fields, which matters here. The optional fields are tested both present
 * and absent.
 */
import { imeiAssignmentRecord, otherManagers, siteVehicleRecord } from './short-records';

const sender = { company: 'acme', user: 'ann' };

it('assigns a device for a year, and names a second card only where a form knows of one', () => {
  const row = { imei: '359710049095095', manufacture: 'M1', provider: 'Airtel', simno: '0551', modal: 'FMB920' };
  // Without a zone the text is read as local time. Half an hour before midnight, the UTC day may
  // already be the next one, so this shows that the local day is used: 2024-10-01, with a warranty
  // up to 2025-09-30.
  const today = new Date('2024-10-01T23:30');
  // The extra `id` must not reach the request, and the cast hides it from the type check.
  // `checked` is missing, so the default "false" is expected.
  const record = JSON.stringify(imeiAssignmentRecord({ ...row, id: 7 } as typeof row, sender, today));
  expect(record).toBe(
    '{"manufacture":"M1","provider":"Airtel","imei":"359710049095095","checked":"false","simno":"0551",' +
      '"modal":"FMB920","companyId":"acme","userId":"ann","DefaultWarnty":"2025-09-30","convertedDate":"2024-10-01"}',
  );
  // JSON keeps null and empty text but would drop undefined, so both fields must appear at the end
  // of the record.
  const second = { additionalSimcard1: null, Provider2: '' };
  expect(JSON.stringify(imeiAssignmentRecord(row, sender, today, second))).toBe(
    record.replace('}', ',"additionalSimcard1":null,"Provider2":""}'),
  );
});

describe('the short record of a vehicle', () => {
  // Has no `iconUrl`, `operatorID` or `emailID`, so that each test can add the ones it needs.
  const vehicle = {
    ...sender,
    vin: 'acme100',
    imeiNo: '359710049095095',
    plateNo: 'KHB 1207',
    category: 'CAR',
    odometer: '12',
    fleetUser: 'ann,bob',
    emailId: 'cem',
    type: 'BikeApp',
    mileageInit: '--',
  };
  // Joins the names in the order of insertion, which is also the order in which JSON writes them.
  const fields = (record: object) => Object.keys(record).join(' ');

  it('has all 67 fields in the order of the server', () => {
    const record = siteVehicleRecord({ ...vehicle, iconUrl: 'CAR', operatorID: '' });
    expect(fields(record)).toBe(
      'companyID branchID username emailId imeiNo userEntry groupColor fleetUser plateNo oldCheckRoad ' +
        'oldcheckFreeForm oldcheckGeoZone oldchecklandMark oldcheckshift type icon iconUrl model group ' +
        'dateofpurchase insuranceExpiry landMark prefRest expectedvehiclemilage contactNo fuelTanklit roadGeo ' +
        'freeForm additionalWarranty dateofreg regexpiry mileageInit odometer preventiveselect ' +
        'preventivelimitselect scheduleselect schedulelimitselect PreventiveMaintenanceType operatorID ' +
        'reverseSetting digitalInput1 digitalInput2 digitalInput3 digitalInput4 DigitalOutput analoginput1 ' +
        'analoginput2 analoginput3 analoginput4 onewiredinput actual1 mv1 actual2 mv2 actual3 mv3 actual4 mv4 ' +
        'checkDevice checkOperator checkshift checkRoadGeo checkFreeForm checkGeoZone checklandMark showHierarchy vin',
    );
    expect(record).toMatchObject({ branchID: 'acme', username: 'ann', icon: 'CAR', dateofreg: 'true', vin: 'acme100' });
  });

  it('leaves out what a form does not know, and repeats the managers where it wants them twice', () => {
    // The pattern puts `icon` right before `model` and `PreventiveMaintenanceType` right before
    // `reverseSetting`, so it fails if `iconUrl` or `operatorID` appears between them, even as
    // undefined.
    expect(fields(siteVehicleRecord({ ...vehicle, emailID: 'cem' }))).toMatch(
      /emailId emailID imeiNo.* icon model .*PreventiveMaintenanceType reverseSetting/,
    );
  });
});

it('lists the managers who are not chosen, without "NoFleet", which stands for nobody', () => {
  // "NoFleet" is dropped although it was not chosen, and the order of the others is kept.
  expect(otherManagers(['A', 'NoFleet', 'B', 'C'], ['B'])).toEqual(['A', 'C']);
});
