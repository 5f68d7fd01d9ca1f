import { userAdminControlEditDelete, userAdminEditArray } from './audit';

test('a form collects each edited column once, and none for a new record', () => {
  const edited = ['name', 'name', 'mobile|mail'].reduce<readonly string[]>(
    (columns, column) => userAdminEditArray('edit', column, columns),
    [],
  );
  expect(edited).toEqual(['name', 'mobile', 'mail']);
  expect(userAdminEditArray('add', 'name', [])).toEqual([]);
});

test('the log gets the old values in the order of the edits, and no password', () => {
  const row = {
    'Vehicle Number': 'V1',
    name: 'Old',
    pwd: 'secret',
    freeformid: 1,
    routeid: 2,
    geozones_id: 3,
    landmark: 4,
  };
  const log = userAdminControlEditDelete(['Geofence', 'pwd', 'name', 'fleetManagers'], row, { V1: 'Ali,Sara' });
  expect(JSON.stringify(log)).toBe(
    '{"Geofence":{"freeformid":1,"routeid":2,"geozones_id":3,"landmark":4},"name":"Old","fleetManagers":"Ali,Sara","macIp":""}',
  );
});
