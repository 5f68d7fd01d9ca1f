// Builds the app, and serves it together with the local tracking server. With --watch, it builds again after each
// change, and starts the server anew after a change of its own.
import { spawn } from 'node:child_process';
import { randomUUID } from 'node:crypto';
import { connect } from 'node:net';
import { resolve } from 'node:path';
import { bin, build, generate, install, NG, stop } from './setup.mjs';

const isTaken = port =>
  new Promise(answer => {
    const call = connect(port, 'localhost');
    call.on('connect', () => {
      call.destroy();
      answer(true);
    });
    call.on('error', () => answer(false));
  });

/** Runs a script, and again after each change of some files. It goes on after a mistake in them. */
const runAlways = (script, files) =>
  // git replaces files instead of changing them: without the pattern, these would not be watched any more
  spawn(bin('tsx'), ['watch', '--clear-screen=false', '--include', files, script], {
    stdio: ['ignore', 'inherit', 'inherit'],
  });

/** Builds after each change. Resolves when the first build has finished. */
async function buildAlways() {
  console.log('Building the app: a minute or so …');
  generate();
  const builder = spawn(bin('ng'), ['build', '--watch', '--configuration=development'], {
    stdio: ['inherit', 'pipe', 'inherit'],
    env: { ...process.env, ...NG },
  });
  for await (const text of builder.stdout.iterator({ destroyOnReturn: false })) if (/Watching for/.test(text)) break;
  builder.stdout.pipe(process.stdout);
  runAlways('tools/texts.mjs', 'src/app/**/texts.json');
  runAlways('tools/icons.mjs', 'src/app/components/icon/*.json');
}

const { PORT } = process.env;
if (PORT && !(/^\d+$/.test(PORT) && PORT > 0 && PORT < 65536)) stop(`"${PORT}" is no port. Try PORT=4200 npm start`);
async function freePort() {
  let port = Number(PORT || 4200);
  while (await isTaken(port)) {
    port++;
    if (PORT) stop(`Port ${PORT} is taken. Try another: PORT=${port} npm start`);
  }
  return port;
}

await freePort(); // whoever has named a taken one need not wait for the app to be built
await install();
if (process.argv.includes('--watch')) {
  await buildAlways();
  process.env.PORT = await freePort();
  // other commands may build the app into `dist` meanwhile
  process.env.CLIENT = resolve('.angular/dev');
  process.env.DEMO_PASSWORD ||= randomUUID().slice(0, 8); // otherwise there were new ones after each change
  runAlways('server/main.ts', 'server/**/*.ts');
} else {
  build();
  process.env.PORT = await freePort();
  const { register } = await import('tsx/esm/api');
  register();
  await import('../server/main.ts');
}
