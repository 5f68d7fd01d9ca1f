/**
 * In `history.state`: the number that Angular's router gives each entry of the browser's history. Angular has no
 * documented name for it.
 */
export const HISTORY_NUMBER = 'ɵrouterPageId';
