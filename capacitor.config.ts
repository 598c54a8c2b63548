import { existsSync, readFileSync } from 'node:fs';
import { dependencies } from './package.json';

/**
 * The plug-ins for a native project. Without its set-up, the one for crash reports would crash the app at its start, so
 * it is left out until the file contains that set-up.
 */
function pluginsOf(file: string, setUp: string): string[] {
  const isSetUp = existsSync(file) && readFileSync(file, 'utf8').includes(setUp);
  return Object.keys(dependencies).filter(
    (name) => isSetUp || name !== '@capacitor-firebase/crashlytics',
  );
}

export default {
  appId: 'com.norvale.app',
  appName: 'Norvale',
  webDir: 'dist/norvale/browser',
  android: {
    includePlugins: pluginsOf('android/app/build.gradle', 'com.google.firebase.crashlytics'),
  },
  ios: {
    includePlugins: pluginsOf(
      'ios/App/App.xcodeproj/project.pbxproj',
      'GoogleService-Info.plist in Resources',
    ),
  },
  plugins: {
    // Gone after three seconds at the latest; the app hides it as soon as it has started.
    SplashScreen: { launchShowDuration: 3000, backgroundColor: '#ffffff' },
    StatusBar: { style: 'LIGHT', backgroundColor: '#ffffff' },
    // Dark icons also where the phone has a dark theme: the app hasn't.
    SystemBars: { style: 'LIGHT' },
  },
};
