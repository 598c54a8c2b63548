import { inject, Injectable } from '@angular/core';
import { Device } from './device';

/** Reports of crashes to the maker; none from a browser. */
@Injectable({ providedIn: 'root' })
export class CrashReports {
  private readonly device = inject(Device);

  /** Switches the reports on and tells whether the last run crashed. */
  async start(): Promise<boolean> {
    if (!this.device.isNativeApp) return false;
    const { FirebaseCrashlytics } = await import('@capacitor-firebase/crashlytics');
    await FirebaseCrashlytics.setEnabled({ enabled: true });
    return (await FirebaseCrashlytics.didCrashOnPreviousExecution()).crashed;
  }
}
