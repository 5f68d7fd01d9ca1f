import type { Faults } from '../../components/record-form/form';
import { lookUp } from '../../domain/look-up';
import type { DealerCreationRequest } from '../../interfaces/dealer-stock';
import { TIME_ZONES } from '../time-zones';

/** The form's fields, empty. Only the first five are sent with the new dealer. */
export const NEW_DEALER = {
  dealerName: '',
  delaarID: '',
  password: '',
  address: '',
  country: '',
  state: '',
  city: '',
  rtoArea: '',
  dtcZone: '',
  taluk: '',
  pin: '',
  mobile: '',
  whatApp: '',
  e_Mail: '',
  gstIn: '',
  panNo: '',
  adhaarNo: '',
};
export type DealerEntries = typeof NEW_DEALER;

const LONGEST_ID = 15;
export const SHORTEST = 3;
export const SHORTEST_PASSWORD = 6;

export const isShort = (text: string, least = SHORTEST) => text.trim().length < least;
const idFault = (id: string) => {
  if (!id) return 'Check the Dealer ID';
  const fits = id.length <= LONGEST_ID && !id.includes(' ');
  return fits ? undefined : 'Check the Dealer ID, Avoid spaces , 15 Characters only allowed';
};
const SECRET = 'Check the Password Or Address, Password should be Minimum 6 Digits';

/** What has to be checked before a dealer is created, in the order in which the messages are shown. */
export const dealerFaults = ({ country, password, address, delaarID, dealerName }: DealerEntries) =>
  ({
    country: isShort(country) ? 'Check the Country' : undefined,
    password: isShort(password, SHORTEST_PASSWORD) ? SECRET : undefined,
    address: isShort(address) ? SECRET : undefined,
    delaarID: idFault(delaarID),
    dealerName: isShort(dealerName) ? 'Check the DealerName Or Dealer ID' : undefined,
  }) satisfies Faults<DealerEntries>;

/**
 * The request that creates a dealer. `codes` has the countries' codes by their names; `suffix` belongs to the dealer
 * who creates the new one.
 */
export function dealerRequest(
  { delaarID, password, dealerName, address, country }: DealerEntries,
  codes: Readonly<Record<string, string>>,
  suffix: string,
): DealerCreationRequest {
  const countryCode = lookUp(codes, country);
  const region = lookUp(TIME_ZONES, country);
  return {
    companyId: delaarID.trim(),
    password: password.trim(),
    delaarId: dealerName.trim(),
    Address: address.trim(),
    ...(countryCode && { countryCode }),
    ...(region && { region }),
    createBy: suffix,
  };
}
