import { DOCUMENT, inject, Injectable } from '@angular/core';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import { Capacitor } from '@capacitor/core';

/** Web pages, content that the app made itself, and files of the device as the web view names them. */
const trusted = ['http:', 'https:', 'blob:', 'capacitor:'];
const onDevice = /^(file|content):/;

/** Decides which addresses a frame or media element may show. */
@Injectable({ providedIn: 'root' })
export class FrameAddress {
  private readonly sanitizer = inject(DomSanitizer);
  private readonly base = inject(DOCUMENT).baseURI;

  /** The address, marked as good for a frame; an empty page in place of anything that could run as the app. */
  trust(address: string | null | undefined): SafeResourceUrl {
    const shown = onDevice.test(address ?? '') ? Capacitor.convertFileSrc(address!) : address;
    const good = shown && trusted.includes(this.protocolOf(shown));
    return this.sanitizer.bypassSecurityTrustResourceUrl(good ? shown : 'about:blank');
  }

  private protocolOf(address: string): string {
    try {
      return new URL(address, this.base).protocol;
    } catch {
      return '';
    }
  }
}
