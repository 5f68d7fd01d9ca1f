import { icons } from './icon';
import { ICONS } from './icons.gen';

// The menu and the page's header import this file, so that their icons come together with their words: on a slow line,
// the words would otherwise be there first.
icons.set(ICONS);
