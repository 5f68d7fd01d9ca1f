// npm runs this once it has installed the packages: then editors, tests and `npm start` find all they need.
import { generate, note } from './setup.mjs';

generate();
note();
