import { settings } from './environments/settings';

// Everything else reads the settings when it loads, so they come first.
Object.assign(
  settings,
  await fetch('settings.json')
    .then(reply => reply.json())
    .catch(() => ({})),
);
await import('./start');
