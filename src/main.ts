import { TABLES } from './app/services/texts.gen';
import { settings } from './environments/settings';
import { beginsWithLogin, firstLanguage, loadLetters, showWayIn } from './environments/way-in';

const LONGEST_WAIT_MS = 10_000;

/** The browser may store the file for days, but has to ask each time whether it has changed. */
async function readSettings() {
  const reply = await fetch('settings.json', { cache: 'no-cache' });
  if (!reply.ok) throw new Error(`settings.json was answered with ${reply.status}`);
  return reply.json();
}
const late = new Promise<never>((_, fail) =>
  setTimeout(fail, LONGEST_WAIT_MS, new Error('settings.json did not come')),
);

/** Loads the texts together with the app's script, and not after it: the first page waits for them. */
function askForTexts(lang: string) {
  const link = document.createElement('link');
  Object.assign(link, { rel: 'preload', as: 'fetch', crossOrigin: 'anonymous' });
  link.href = lang === 'ar' ? TABLES.ar : TABLES.en;
  document.head.append(link);
}

try {
  // All other modules read the settings when they load, so this comes first.
  Object.assign(settings, await Promise.race([readSettings(), late]));
  if (beginsWithLogin()) {
    await showWayIn();
  } else {
    askForTexts(firstLanguage());
    void loadLetters(firstLanguage()); // otherwise the first page would move when its font comes
  }
  await (
    await import('./start')
  ).started;
} catch (error) {
  console.error(error);
  const note = document.getElementById('no-start')!;
  note.querySelector('button')!.onclick = () => location.reload();
  note.hidden = false;
  // Hides a phone's splash screen, so that the message can be seen. In a browser this does nothing.
  void import('@capacitor/splash-screen').then(({ SplashScreen }) => SplashScreen.hide()).catch(console.error);
}
