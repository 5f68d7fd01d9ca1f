import { verdict } from './verdict';

const NAME = 'Company Name Already Available';
const IMEI = 'ImeiNo Already Exist';
const SIM = 'SimNo Already Exist';
const NO_SIM = 'SimNo Not Available';
const theirs = { company: true, device: false };
const stocked = { company: false, device: true };
const neither = { company: false, device: false };

it.each([
  ['Ok', neither, null],
  [['Ok'], neither, null],
  [[NAME, 'Ok'], theirs, null],
  [[NAME, 'Ok'], stocked, 'Company Name is used by Another Person'],
  [[IMEI, SIM], neither, IMEI],
  [[SIM], neither, SIM],
  [['Ok', IMEI, SIM], neither, 'SimNo Already Exist and ImeiNo Already Exist'],
  [['Ok', SIM], neither, 'SimNo Already Exist and ImeiNo Already Exist'],
  [[NAME, IMEI, 'Ok'], theirs, 'Company Name Already Available and ImeiNo Already Exist'],
  [[NO_SIM, 'Ok'], stocked, 'SimNo Not Available/SerialNo Not Available'],
  [[NO_SIM, 'Ok'], neither, 'Sim No / Serial No Invalid or SimNo Not Available'],
  [[NAME, NO_SIM], neither, NO_SIM],
  [['Ok', 'Ok', IMEI], stocked, 'check the given details'],
  [['Ok', 'Ok', IMEI], theirs, 'check the given details'],
  [IMEI, neither, 'Company Name is used by Another Person'], // a bare text is no verdict on company, device or card
  [undefined, theirs, 'check the given details'],
])('%j with %j: %s', (message, known, follows) => expect(verdict({ message }, known)).toBe(follows));
