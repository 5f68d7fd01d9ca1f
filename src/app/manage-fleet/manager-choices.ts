import { computed } from '@angular/core';
import type { Load, Loading } from '../services/load';

/**
 * The fleet managers to choose from. If the form edits a record, they are only offered once the record's `own` managers
 * are known: a tick before that would remove these.
 */
export const managerChoices = (all: Loading<readonly string[] | ''>, own: Loading<unknown>, edits: () => boolean) =>
  Object.assign(
    computed((): Load<readonly string[]> => {
      if (!edits() || own().value !== undefined) return { ...all(), value: all().value || [] };
      return { state: own().state, value: [] };
    }),
    {
      again: () => {
        all.again();
        own.again();
      },
    },
  );

const NO_MANAGER = 'The company has no fleet manager yet: an administrator can add one under Users.';
/** What a form tells if there are no fleet managers to choose from. `all` is undefined until they have loaded. */
export const managerNote = (all?: readonly string[] | '' | null) => (all?.length === 0 ? NO_MANAGER : undefined);
