/*
 * Describes each column once, with its heading and a function that gets the cell text from an
 * employee, so that the table and the exports agree. Passing the loaded zones to `employeeColumns`
 * gives new columns that show zone names.
 */
import { listOf } from '../../domain/text';
import type { EmployeeDisplayRow } from '../../interfaces/employees';
import type { WorkZone } from './work-zones';

interface Column {
  field: string;
  head: string;
  value: (employee: EmployeeDisplayRow) => string | undefined;
  word?: boolean;
}

/**
 * The columns of the table and of its exports. Until the zones have loaded, an employee's zones are shown by their
 * numbers.
 */
export function employeeColumns(zones: readonly WorkZone[] = []): readonly Column[] {
  const names = new Map(zones.map(({ value, label }) => [value, label]));
  // An id without a label stays as it is: if only '3' is known, as 'Depot', the ids '3' and '5'
  // give 'Depot,5'.
  const named = (ids: unknown) => listOf(ids).map(id => names.get(id) ?? id);
  return [
    { field: 'EmployeeID', head: 'Employee ID', value: employee => employee.EmployeeID },
    { field: 'EmployeeName', head: 'Employee Name', value: employee => employee.EmployeeName },
    {
      field: 'EmployeeNameArabic',
      head: 'Employee Name In Arabic',
      // `||` also replaces an empty text, where `??` would leave the cell blank.
      value: employee => employee.EmployeeNameArabic || '---',
    },
    { field: 'DeviceIMEINo', head: 'Device IMEINo', value: employee => employee.DeviceIMEINo },
    { field: 'ShiftName', head: 'Shift Name', value: employee => listOf(employee.ShiftName).join() },
    { field: 'WorkZoneName', head: 'Work Zone', value: employee => named(employee.WorkZone).join() },
    { field: 'RestDay', head: 'Rest Day', value: employee => listOf(employee.RestDay).join(), word: true },
    { field: 'Note', head: 'Note', value: employee => employee.Note },
  ];
}
