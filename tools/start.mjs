import { bin, build, install, run } from './setup.mjs';

install();
build();
run(bin('tsx'), ['server/main.ts']);
