import { TestBed } from '@angular/core/testing';
import { Device } from '#core/platform/device';
import { LinkOpener } from '#core/platform/link-opener';
import { ExternalApps } from '#core/sharing/external-apps';
import { PaymentPage } from './payment-page';

describe('PaymentPage', () => {
  it.each([
    ['the iOS app', { isNativeApp: true, isIOS: true }, 'web view'],
    ['the Android app', { isNativeApp: true, isIOS: false }, 'system browser'],
    ['a browser on iOS', { isNativeApp: false, isIOS: true }, 'in-app browser'],
  ])('in %s opens web addresses only, in its own way', (_, device, way) => {
    const opened: string[] = [];
    const opener = (name: string) => (address: string) => opened.push(`${name}: ${address}`);
    const links = { follow: opener('web view'), handOver: opener('system browser') };
    TestBed.configureTestingModule({
      providers: [
        { provide: Device, useValue: device },
        { provide: LinkOpener, useValue: links },
        { provide: ExternalApps, useValue: { openWebPage: opener('in-app browser') } },
      ],
    });

    for (const address of ['javascript:alert(1)', null, 'https://pay.test/1'])
      TestBed.inject(PaymentPage).open(address);
    expect(opened).toEqual([`${way}: https://pay.test/1`]);
  });
});
