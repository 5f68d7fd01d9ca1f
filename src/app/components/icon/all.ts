import { icons } from './icon';
import { ICONS } from './icons.gen';

// What stands on the frame imports this file: on a slow line its words would else come before their icons.
icons.set(ICONS);
