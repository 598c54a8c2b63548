import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'com.norvale.app',
  appName: 'Norvale',
  webDir: 'dist/norvale/browser',
  plugins: {
    // Gone after three seconds at the latest; the app hides it as soon as it has started.
    SplashScreen: { launchShowDuration: 3000, backgroundColor: '#ffffff' },
    StatusBar: { style: 'LIGHT', backgroundColor: '#ffffff' },
  },
};

export default config;
