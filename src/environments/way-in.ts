import { chooseEdition, chooseSite } from './edition';
import { settings } from './settings';

/** A tab in the background is never drawn, so don't wait longer for that. */
const LONGEST_WAIT_MS = 300;

/** A stored value. Browsers may refuse access to their storage. */
function kept(place: 'localStorage' | 'sessionStorage', key: string): string {
  try {
    return window[place].getItem(key) ?? '';
  } catch {
    return '';
  }
}

/** The addresses that open a login page while nobody is signed in. */
const LEADS_TO_LOGIN = /^(#\/?|#\/tabs(\/.*)?|#\/tabs-login(\/(members|dealarlogin|parent)(\/.*)?)?)?$/;
const PARENTS = '#/tabs-login/parent/';

/** Whether the app begins with a login page. A phone that remembers its user signs in again by itself. */
export const beginsWithLogin = () =>
  LEADS_TO_LOGIN.test(location.hash) &&
  !(kept('localStorage', 'login') === 'true' && kept('localStorage', 'userName') && !kept('sessionStorage', 'left'));

/** The language of the login page, as far as it can be known before the app has loaded. */
export const firstLanguage = () =>
  kept('sessionStorage', 'language') || kept('localStorage', 'rememberedLanguage') || 'en';

/** Loads the font with letters of both scripts, but only if the page is in Arabic: it has 135 kB. */
export const loadLetters = (lang: string) =>
  Promise.allSettled(
    [400, 500, 600].map(weight =>
      document.fonts.load(`${weight} 1em "IBM Plex Sans Arabic"`, lang === 'ar' ? 'aع' : 'a'),
    ),
  );

/** Must give the same answer as `AppPlatform`. */
function isPhone(): boolean {
  const [least, most] = [innerWidth, innerHeight].sort((a, b) => a - b);
  const isTablet = least > 460 && least < 820 && most > 780 && most < 1400;
  return /iphone|ipod|android.*mobile/i.test(navigator.userAgent) && !isTablet;
}

/**
 * Shows the login page without its form until the app has loaded: background, card and logo are already in their
 * places. Resolves when they have been drawn: the app's script would otherwise delay that.
 */
export async function showWayIn(): Promise<void> {
  const page = document.getElementById('way-in')!;
  const main = page.querySelector('main')!;
  const { userAgent } = navigator;
  const edition = chooseEdition(settings, userAgent);
  const site = chooseSite(settings, location.origin, userAgent);
  const { appName, loginLogo, loginImgUrl, bgImage } = { appName: edition.code, loginLogo: true, ...edition, ...site };
  if (appName === 'Tavrel') return; // this edition has another form, and so a card of another size
  const dir = /^ar/i.test(firstLanguage()) ? 'rtl' : 'ltr';
  document.documentElement.dir = dir;
  main.classList.toggle('on-phone', isPhone());
  main.classList.toggle('for-parents', location.hash.startsWith(PARENTS));
  if (bgImage) main.style.backgroundImage = `url("${bgImage}")`;
  const logo = page.querySelector('img')!;
  if (loginLogo && loginImgUrl) logo.src = `${loginImgUrl}#${dir}`;
  else logo.remove();
  page.hidden = false;
  void loadLetters(firstLanguage());
  const drawn = logo
    .decode()
    .catch(() => undefined)
    .then(() => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve))));
  await Promise.race([drawn, new Promise(resolve => setTimeout(resolve, LONGEST_WAIT_MS))]);
}
