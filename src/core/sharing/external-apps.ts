import { DOCUMENT, inject, Injectable } from '@angular/core';
import { environment } from '#core/environment/environment';
import { ToastService } from '#core/feedback/toast.service';
import { succeeds } from '#core/functions/promises';
import { AppLauncher } from '#core/platform/app-launcher';
import { Clipboard } from '#core/platform/clipboard';
import { Device } from '#core/platform/device';
import { InAppBrowser } from '#core/platform/in-app-browser';
import { LinkOpener } from '#core/platform/link-opener';
import { Orientation } from '#core/platform/orientation';
import { TranslationService } from '#core/translation/translation.service';

/** Leads to other apps, their store pages and web pages, and tells the user when that fails. */
@Injectable({ providedIn: 'root' })
export class ExternalApps {
  private readonly document = inject(DOCUMENT);
  private readonly device = inject(Device);
  private readonly launcher = inject(AppLauncher);
  private readonly browser = inject(InAppBrowser);
  private readonly links = inject(LinkOpener);
  private readonly orientation = inject(Orientation);
  private readonly clipboard = inject(Clipboard);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  /** Hands a link, its values encoded, to the app that knows it; a browser has no such apps. */
  async launch(link: string): Promise<void> {
    if (!this.device.isNativeApp) return;
    if (!(await this.launcher.launch(link))) await this.tell('lbl_NoAuthAppFound');
  }

  /**
   * Shows a web page over the app; it may turn with the device until it is closed. Addresses come from whoever filled
   * in a project, so one that isn't http or https opens nothing.
   */
  async openWebPage(address: string): Promise<void> {
    const link = this.document.createElement('a');
    link.href = address;
    if (!address || !/^https?:$/.test(link.protocol)) return;
    await this.orientation.unlock();
    try {
      await this.browser.open(link.href);
    } finally {
      await this.orientation.lockPortrait();
    }
  }

  /** Leaves the app on a phone for a web page, such as one to pay on. */
  openInBrowser(address: string): void {
    if (!this.device.isNativeApp) void this.openWebPage(address);
    else if (this.device.isIOS) this.links.follow(address);
    else this.links.handOver(address);
  }

  /** Shows an Android app in the device's store, or on the store's web page. */
  async openPlayStore(appId: string): Promise<void> {
    if (this.device.isAndroid && (await this.launcher.openStorePage(appId))) return;
    await this.openWebPage(`${environment.PLAY_STORE_URL}?id=${appId}`);
  }

  /** Shows an iOS app in the device's store, or on the store's web page. */
  async openAppStore(appId: string): Promise<void> {
    if (this.device.isIOS && (await this.launcher.openStorePage(appId))) return;
    await this.openWebPage(`${environment.APP_STORE_URL}/us/app/${appId}`);
  }

  /** Copies a text and tells whether that worked. */
  async copy(text: string): Promise<void> {
    if (!text) return;
    const copied = await succeeds(this.clipboard.copy(text));
    await this.tell(copied ? 'mesg_ClipboardCopySuccess' : 'mesg_ClipboardCopyFailure');
  }

  private tell(key: string): Promise<void> {
    return this.toasts.presentToast(this.translation.translate(key));
  }
}
