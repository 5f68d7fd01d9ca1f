// npm runs this after it has installed the packages. It writes the generated files that editors, tests and `npm start`
// need.
import { generate, note } from './setup.mjs';

generate();
note();
