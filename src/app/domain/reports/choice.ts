/** The chosen vehicles: a list of ids, a text with ids joined by ",", or "All" for the whole fleet. */
export type ChosenVehicles = string | readonly string[];

const listed = (choice: ChosenVehicles = '') => (typeof choice === 'string' ? choice.split(',') : choice);

export const joined = (choice: ChosenVehicles = '') => listed(choice).join(',');
/** The ids with a comma after each, as some calls expect it. */
export const trailing = (choice?: ChosenVehicles) => `${joined(choice)},`;
export const last = (choice?: ChosenVehicles) => listed(choice).at(-1) ?? '';
export const count = (choice?: ChosenVehicles) => listed(choice).length;
