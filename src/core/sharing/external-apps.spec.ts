import { TestBed } from '@angular/core/testing';
import { Device } from '#core/platform/device';
import { InAppBrowser } from '#core/platform/in-app-browser';
import { LinkOpener } from '#core/platform/link-opener';
import { ExternalApps } from './external-apps';

describe('ExternalApps', () => {
  it.each([
    ['the iOS app', { isNativeApp: true, isIOS: true }, 'web view'],
    ['the Android app', { isNativeApp: true, isIOS: false }, 'system browser'],
    ['a browser on iOS', { isNativeApp: false, isIOS: true }, 'in-app browser'],
  ])('in %s leaves for a web page in its own way', async (_, device, way) => {
    const opened: string[] = [];
    const opener = (name: string) => (address: string) => opened.push(`${name}: ${address}`);
    const links = { follow: opener('web view'), handOver: opener('system browser') };
    TestBed.configureTestingModule({
      providers: [
        { provide: Device, useValue: device },
        { provide: LinkOpener, useValue: links },
        { provide: InAppBrowser, useValue: { open: opener('in-app browser') } },
      ],
    });

    TestBed.inject(ExternalApps).openInBrowser('https://pay.test/1');
    await vi.waitFor(() => expect(opened).toEqual([`${way}: https://pay.test/1`]));
  });
});
