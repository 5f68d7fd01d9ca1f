import { factsOf } from '../components/found-records/facts';
import { listedRows } from './listed-rows';

const rows = [{ imeiNo: '1' }, { imeiNo: '2' }];

test.each<[string, unknown, unknown]>([
  ['a list', rows, rows],
  ['a text with a list', JSON.stringify(rows), rows],
  ['a text in a text', JSON.stringify(JSON.stringify(rows)), rows],
  ['records among other things', [null, rows[0], 'x', 3], [rows[0]]],
  ['a text that is no list', 'No data', []],
  ['a text in which no list stands', '"No data"', []],
  ['an empty answer', {}, []],
  ['no answer', null, null],
])('a dealer’s records are read from %s', (_, reply, expected) => expect(listedRows(reply)).toEqual(expected));

test('all fields of a found record are shown, except for passwords', () => {
  const record = {
    companyId: 'acme',
    password: 'a',
    userPassword: 'b',
    pwd: 'c',
    passenger: 2,
    note: null,
    users: [{ name: 'Ali', Password: 'd' }, 'guest'],
    device: { SIM_NO: '89', tags: ['x', 'y'] },
  };
  expect(factsOf(record).map(({ name, value }) => `${name}: ${value}`)).toEqual([
    'Company Id: acme',
    'Passenger: 2',
    'Note: ',
    'Users Name: Ali',
    'Users 2: guest',
    'Device SIM NO: 89',
    'Device Tags: x, y',
  ]);
});
