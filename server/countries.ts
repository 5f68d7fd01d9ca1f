/** The countries that address forms offer, by their codes. */
const REGIONS = [
  ...['AE', 'AF', 'AU', 'BD', 'BH', 'CA', 'CN', 'DE', 'DZ', 'EG', 'ES', 'ET', 'FR', 'GB', 'ID', 'IN', 'IQ', 'IR', 'IT'],
  ...['JO', 'JP', 'KE', 'KW', 'LB', 'LK', 'LY', 'MA', 'MY', 'NG', 'NP', 'OM', 'PH', 'PK', 'PS', 'QA', 'SA', 'SD', 'SG'],
  ...['SO', 'SY', 'TN', 'TR', 'UG', 'US', 'YE', 'ZA'],
];
const regions = new Intl.DisplayNames('en', { type: 'region' });

export const NAMES_BY_CODE = Object.fromEntries(REGIONS.map(code => [code, regions.of(code)!]));
/**
 * Inverts the map above, so it must come after it: DE gives Germany there, and Germany gives DE
 * here.
 */
export const COUNTRY_CODES = Object.fromEntries(REGIONS.map(code => [NAMES_BY_CODE[code], code]));
/**
 * Sorted by name and not by code, so Algeria (DZ) comes before Australia (AU).
 */
export const COUNTRY_NAMES = Object.values(NAMES_BY_CODE).sort();
