import type { CapacitorConfig } from '@capacitor/cli';

/**
 * The phone apps. `npm install --no-save @capacitor/android@7 && npx cap add android` writes the Android project, and the
 * same with `ios` the other; `npx cap sync` brings a new build into them.
 */
const config: CapacitorConfig = {
  appId: 'com.example.tracking',
  appName: 'Asset Tracking',
  webDir: 'dist',
  backgroundColor: '#101a24',
  plugins: {
    // The page takes the splash screen away once it can be seen.
    SplashScreen: { launchAutoHide: false, backgroundColor: '#101a24' },
    PushNotifications: { presentationOptions: ['alert', 'badge', 'sound'] },
  },
};

export default config;
