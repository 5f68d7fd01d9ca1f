/** The chosen vehicles: a list of ids, a text with ids joined by ",", or "All" for the whole fleet. */
export type ChosenVehicles = string | readonly string[];

const listed = (choice: ChosenVehicles = '') => (typeof choice === 'string' ? choice.split(',') : choice);

export const joinedVins = (choice: ChosenVehicles = '') => listed(choice).join(',');
/** The ids with a comma after each, as some calls expect it. */
export const vinsWithCommas = (choice?: ChosenVehicles) => `${joinedVins(choice)},`;
export const lastVin = (choice?: ChosenVehicles) => listed(choice).at(-1) ?? '';
export const vinCount = (choice?: ChosenVehicles) => listed(choice).length;
