import type { DeviceValidationReply } from '../../interfaces/vehicle-creation';

/** What the dealer's own lists say. */
interface KnownToDealer {
  /** The company is one of the dealer's customers. */
  company: boolean;
  /** The device is in the dealer's stock. */
  device: boolean;
}

const OK = 'Ok';
const NAME = 'Company Name Already Available';
const IMEI = 'ImeiNo Already Exist';
const SIM = 'SimNo Already Exist';
const NO_SIM = 'SimNo Not Available';
const ANY = null;

const SOMEBODY_ELSES = 'Company Name is used by Another Person';
const BOTH = 'SimNo Already Exist and ImeiNo Already Exist';

/** The server's three messages, and the reason for a refusal that follows from them; null if there is none. */
const RULES: readonly [said: readonly (string | null)[], follows: (known: KnownToDealer) => string | null][] = [
  [[NAME, OK], ({ company }) => (company ? null : SOMEBODY_ELSES)],
  [[IMEI], () => IMEI],
  [[SIM], () => SIM],
  [[ANY, IMEI, SIM], () => BOTH],
  [[ANY, SIM], () => BOTH],
  [[NAME, IMEI, OK], () => 'Company Name Already Available and ImeiNo Already Exist'],
  [
    [NO_SIM, OK],
    ({ device }) =>
      device ? 'SimNo Not Available/SerialNo Not Available' : 'Sim No / Serial No Invalid or SimNo Not Available',
  ],
  [[NAME, NO_SIM], () => NO_SIM],
];

/**
 * Why a company, a device and its SIM card don't fit together; null if they do. The first rule that matches decides.
 */
export function verdict({ message }: DeviceValidationReply, known: KnownToDealer): string | null {
  const said = Array.isArray(message) ? message : [];
  if (message === OK || (said.length === 1 && said[0] === OK)) return null;
  const rule = RULES.find(([words]) => words.every((word, i) => word === ANY || word === said[i]));
  if (rule) return rule[1](known);
  return known.device || known.company ? 'check the given details' : SOMEBODY_ELSES;
}
