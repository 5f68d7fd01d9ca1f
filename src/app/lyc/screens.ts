import type { Screen } from '../services/screens';

/** The school's office. Children's data: each page opens only for a login whose menu holds its key. */
export const screens: Screen[] = [];
