import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Platform } from '@ionic/angular/platform';
import { DeviceOs, DeviceType } from '#core/constants/device-codes';

/** What kind of device the app runs on. */
@Injectable({ providedIn: 'root' })
export class Device {
  private readonly platform = inject(Platform);

  /** Inside the native shell of a phone or tablet, not in a browser. */
  readonly isNativeApp = Capacitor.isNativePlatform();
  readonly isIOS = Capacitor.getPlatform() === 'ios';
  readonly isAndroid = Capacitor.getPlatform() === 'android';

  private readonly isHandheld =
    this.isNativeApp || this.platform.is('ios') || this.platform.is('android');

  /** In the browser of a phone or tablet. */
  readonly isMobileWeb = this.isHandheld && !this.isNativeApp;
  /** A tablet, be it in the native shell or in its browser. */
  readonly isTablet = this.platform.is('ipad') || (this.isHandheld && this.platform.is('tablet'));

  /** The system that a user record names. */
  get os(): DeviceOs {
    if (this.isAndroid) return DeviceOs.Android;
    return this.isIOS ? DeviceOs.iOS : DeviceOs.Web;
  }
  /** The device that a user record names. */
  get type(): DeviceType {
    if (this.isTablet) return DeviceType.Tablet;
    return this.isNativeApp ? DeviceType.Phone : DeviceType.Web;
  }

  /** The id by which the web service knows this device; a browser keeps one of its own. */
  async deviceId(): Promise<string> {
    const { Device: plugin } = await import('@capacitor/device');
    return (await plugin.getId()).identifier;
  }
}
