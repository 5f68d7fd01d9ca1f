import { settings } from '../../../environments/settings';

const GOOGLE = 'https://maps.googleapis.com';
const LONGEST_MS = 10_000;
let loading: Promise<boolean> | undefined;

/**
 * Loads the script of Google Maps, once for each key, which comes with the login. Resolves to whether maps can be made.
 */
export function loadGoogleMaps(key: string | undefined): Promise<boolean> {
  if (!key) return Promise.resolve(false);
  const old = document.querySelector('script.googleMap');
  if (old?.id === key && loading) return loading;
  old?.remove();

  const script = document.createElement('script');
  script.className = 'googleMap';
  script.id = key;
  script.src = `${new URL('/maps/api/js', settings.googleMaps ?? GOOGLE)}?key=${encodeURIComponent(key)}`;
  loading = new Promise(resolve => {
    const fail = () => {
      script.remove(); // the next map tries again
      resolve(false);
    };
    const late = setTimeout(fail, LONGEST_MS);
    script.onerror = fail;
    script.onload = () => {
      clearTimeout(late);
      resolve(true);
    };
  });
  document.body.append(script);
  return loading;
}
