import { build, install } from './setup.mjs';

install();
build();
console.log('The app is in dist/.');
