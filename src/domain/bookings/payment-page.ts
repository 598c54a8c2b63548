import { inject, Injectable } from '@angular/core';
import { isWebAddress } from '#core/functions/validation';
import { Device } from '#core/platform/device';
import { LinkOpener } from '#core/platform/link-opener';
import { ExternalApps } from '#core/sharing/external-apps';

/** The web page on which a deposit is paid. */
@Injectable({ providedIn: 'root' })
export class PaymentPage {
  private readonly device = inject(Device);
  private readonly links = inject(LinkOpener);
  private readonly apps = inject(ExternalApps);

  /** Opens it as suits the device. An address that isn't http or https opens nothing. */
  open(address: string | null | undefined): void {
    if (!isWebAddress(address)) return;
    if (!this.device.isNativeApp) void this.apps.openWebPage(address);
    else if (this.device.isIOS) this.links.follow(address);
    else this.links.handOver(address);
  }
}
