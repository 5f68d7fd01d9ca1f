import type { CapacitorConfig } from '@capacitor/cli';

/** The phone apps; the README tells how to build them. */
const config: CapacitorConfig = {
  appId: 'com.example.tracking',
  appName: 'Asset Tracking',
  webDir: 'dist',
  backgroundColor: '#101a24',
  ios: { preferredContentMode: 'mobile' }, // otherwise an iPad says that it is a Mac, and gets no push messages
  plugins: {
    // The page takes the splash screen away once it can be seen.
    SplashScreen: { launchAutoHide: false, backgroundColor: '#101a24' },
    PushNotifications: { presentationOptions: ['alert', 'badge', 'sound'] },
  },
};

export default config;
