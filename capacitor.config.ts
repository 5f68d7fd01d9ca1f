import { existsSync, readFileSync } from 'node:fs';
import type { CapacitorConfig } from '@capacitor/cli';

const PUSH = '@capacitor/push-notifications';

/**
 * All packages but the one for push messages, where Firebase's file is missing: with it, Android would end the app as
 * soon as somebody signs in.
 */
function androidPlugins(): string[] | undefined {
  if (existsSync('android/app/google-services.json')) return undefined;
  if (existsSync('android'))
    console.warn('There is no android/app/google-services.json: the Android app gets no push messages.');
  const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8'));
  return Object.keys(dependencies).filter(name => name !== PUSH);
}

/** The phone apps; the README tells how to build them. */
const config: CapacitorConfig = {
  appId: 'com.example.tracking',
  appName: 'Asset Tracking',
  webDir: 'dist',
  backgroundColor: '#101a24',
  android: { includePlugins: androidPlugins() },
  ios: { preferredContentMode: 'mobile' }, // otherwise an iPad says that it is a Mac, and gets no push messages
  plugins: {
    // The page takes the splash screen away once it can be seen.
    SplashScreen: { launchAutoHide: false, backgroundColor: '#101a24' },
    // The page reaches below Android's bars, which have light signs on the dark frame.
    SystemBars: { initialViewportFitValueHint: 'cover', style: 'DARK' },
    PushNotifications: { presentationOptions: ['banner', 'list', 'badge', 'sound'] },
  },
};

export default config;
