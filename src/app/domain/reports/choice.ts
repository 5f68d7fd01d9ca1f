/** The chosen vehicles: a list of ids, a text with ids joined by ",", or "All" for the whole fleet. */
export type VehicleChoice = string | readonly string[];

const listed = (choice: VehicleChoice = '') => (typeof choice === 'string' ? choice.split(',') : choice);

export const joined = (choice: VehicleChoice = '') => listed(choice).join(',');
/** The ids with a comma after each, as some calls expect it. */
export const trailing = (choice?: VehicleChoice) => `${joined(choice)},`;
export const last = (choice?: VehicleChoice) => listed(choice).at(-1) ?? '';
export const count = (choice?: VehicleChoice) => listed(choice).length;
