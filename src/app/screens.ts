import { screens as dashboard } from './dashboard/screens';
import { screens as login } from './login/screens';
import type { Screen } from './services/screens';

/** Every screen of the app; a new area adds its list here. */
export const screens: readonly Screen[] = [...login, ...dashboard];
