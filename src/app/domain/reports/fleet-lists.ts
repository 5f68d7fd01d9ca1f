/*
 * Holds, as plain data, the definitions of reports that list vehicles, their upkeep or the mailed
 * schedules; none of them has a date field. Where an entry has `ask`, it turns the asker's company
 * and user, and in some cases the chosen vehicles, into a request. The rows that come back are
 * shown through `grid`, and exported through `exported` where the headings or columns differ.
 */
import { joinedVins } from './choice';
import { get, post, type ReportColumn, type ReportDefinition } from './definition';

/** Reports that list the vehicles with their current state. */
const activeStatus = (name: string, menu?: string): ReportDefinition => ({
  name,
  menu,
  fields: ['plateNoAll'],
  anyVehicle: true,
  key: 'activeStatusReport',
  // The form's entries are ignored, so a choice in `plateNoAll` does not change the request. The
  // company's id also serves as the id of the branch.
  ask: (_, { company, user }) =>
    post('/VehicleController/getVehicleDetails', {
      companyId: company,
      branchId: company,
      userId: user,
      dcName: 'vehicleDisplay',
    }),
  grid: [
    ['Plate No', 'Plate Number'],
    ['Imei No', 'IMEI Number'],
    ['Group', 'Group'],
    ['icon', 'iconUrl'],
    ['regNo', 'regNo'],
    ['Branch', 'branch'],
    ['Status', 'workingStatus'],
  ],
});

/** The columns for the reports that are mailed regularly. */
export const SCHEDULES: readonly ReportColumn[] = [
  ['Status', 'status'],
  ['Created On', 'createdon'],
  ['Type', 'type'],
  ['Plate No', 'plateNoCon'],
  ['Email Address', 'emailAddress'],
];

/**
 * `gridOf` takes the first report that has a given key, so entries may share a key only while
 * their grids are equal, as with the two active status reports.
 */
export const FLEET_LISTS: readonly ReportDefinition[] = [
  {
    name: 'Fleet summary report',
    menu: 'Fleet_Summery_Report',
    fields: ['group', 'plateNo'],
    fleet: 'until vehicles are picked',
    key: 'fleetSummary',
    // `vin` goes out as the form holds it. It is undefined until vehicles are picked, whereas
    // `joinedVins` would make an empty text of that.
    ask: ({ vin }, { company, user }) =>
      get('/ReportController/FleetSummaryReport/', { companyID: company, branchID: company, userID: user, vin }),
    grid: [
      ['Plate no', 'Plate No'],
      ['Operator name', 'Operator Name'],
      ['Date of purchase', 'Date Of Purchase'],
      ['Date Of Vehicle Associate', 'Date Of Vehicle Associate'],
      ['Location', 'Location'],
    ],
    filtered: true,
  },
  {
    name: 'No transmission report',
    menu: 'NO_Transmission_Report',
    fields: ['group', 'plateNo'],
    key: 'notransmissionreport',
    // The list A, B, C goes out as "A,B,C", and a text that is already joined stays the same. The
    // spec compares these field names letter by letter, `intervels` included.
    ask: ({ vin }, { company, user }) =>
      get('/ReportController/VehicleNoTransmissionReport/', {
        vin: joinedVins(vin),
        companyID: company,
        branchID: company,
        userID: user,
        intervels: '1',
        companyRole: '',
        newreport: '',
      }),
    grid: [
      ['Plate No', 'plateNumber'],
      ['Model', 'ModelName'],
      ['IMEI No', 'imeiNo'],
      ['Sim Card No', 'simNo'],
      ['Last Transmission', 'lastTransTime'],
      ['Operator Name', 'operatorName'],
      ['Manufacturer', 'ManufacturerName'],
      ['Date Of Purchase', 'DateOfpurchase'],
    ],
    exported: [
      ['Plate No', 'plateNumber'],
      ['Device Model', 'ModelName'],
      ['Device IMEI No', 'imeiNo'],
      ['Sim Card Number', 'simNo'],
      ['Last Transmission Date', 'lastTransTime'],
      ['Operator Name', 'operatorName'],
      ['Manufacturer', 'ManufacturerName'],
      ['Date Of Purchase', 'DateOfpurchase'],
    ],
    filtered: true,
  },
  {
    name: 'Maintenance report',
    menu: 'Maintenance_Report',
    fields: ['group'],
    anyVehicle: true,
    key: 'maintenance',
    // The body is a bare text and not an object, so the id must be encoded here: "a&b" becomes
    // "a%26b" and can't split the address. The spec expects "centralregion" unchanged.
    ask: (_, { company }) => get('/report/maintainenceReport/', encodeURIComponent(company)),
    grid: [
      ['Asset Id', 'Asset Id'],
      ['Asset Type', 'Asset Type'],
      ['Current Hours (HH:MM)', 'Current Hours (HH:MM)'],
      ['Preventive Maintenance Interval (HH:MM)', 'Preventive Maintenance Interval (HH:MM)'],
      ['PM Due (Interval) (HH:MM)', 'PM Due (Interval) (HH:MM)'],
      ['Last PM Hours (HH:MM)', 'Last PM Hours (HH:MM)'],
      ['Last PM Time', 'Last PM Time'],
    ],
    exported: [
      ['Asset Id', 'Asset Id'],
      ['Asset Type', 'Asset Type'],
      ['Current Hours(HH:MM)', 'Current Hours (HH:MM)'],
      ['Preventive Maintenance Interval(HH:MM)', 'Preventive Maintenance Interval (HH:MM)'],
      ['Last PM Hours(HH:MM)', 'Last PM Hours (HH:MM)'],
      ['Last PM Time', 'Last PM Time'],
    ],
    filtered: true,
  },
  {
    name: 'Primitive maintanance report',
    fields: [],
    key: 'primitiveMaintanance',
    grid: [
      ['Plate No', 'plateno'],
      ['Odometer', 'currentOdometer'],
      ['Last maintanance', 'lastmaintenance'],
      ['Last maintenance time', 'lastmaintenancetime'],
      ['Due kilometer', 'duekilometer'],
      ['Status', 'status'],
    ],
  },
  activeStatus('Vehicle active status report', 'Vehicle_Active_Status_Report'),
  activeStatus('Active status report'),
  {
    name: 'Recurrence',
    menu: 'Re_Occarance_Report',
    fields: ['group', 'plateNo', 'allReportList', 'multipleEmail', 'formatXlPdf'],
    key: 'recurrence',
    grid: SCHEDULES,
    filtered: true,
  },
];
