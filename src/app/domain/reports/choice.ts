/** Vehicle ids: picked one by one as a list, or as a text joined by ","; "All" for the whole fleet. */
export type VehicleChoice = string | readonly string[];

const listed = (choice: VehicleChoice = '') => (typeof choice === 'string' ? choice.split(',') : choice);

export const joined = (choice: VehicleChoice = '') => listed(choice).join(',');
/** Some endpoints want a comma behind each id. */
export const trailing = (choice?: VehicleChoice) => `${joined(choice)},`;
export const last = (choice?: VehicleChoice) => listed(choice).at(-1) ?? '';
export const count = (choice?: VehicleChoice) => listed(choice).length;
