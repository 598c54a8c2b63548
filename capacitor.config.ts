export default {
  appId: 'com.norvale.app',
  appName: 'Norvale',
  webDir: 'dist/norvale/browser',
  plugins: {
    // Gone after three seconds at the latest; the app hides it as soon as it has started.
    SplashScreen: { launchShowDuration: 3000, backgroundColor: '#ffffff' },
    StatusBar: { style: 'LIGHT', backgroundColor: '#ffffff' },
    // Dark icons also where the phone has a dark theme: the app hasn't.
    SystemBars: { style: 'LIGHT' },
  },
};
