import { TestBed } from '@angular/core/testing';
import type { OrgSettings } from '#core/models/org-settings';
import { Device } from '#core/platform/device';
import { GlobalService } from '#core/state/global.service';
import { SharedAddresses } from './shared-addresses';

const forProspects = { AllowProspectAnnouncement: true };

it.each<[OrgSettings, string, string]>([
  [
    { ProspectShareLink: 'https://homes/' },
    'https://mail?propertyId=7',
    `${location.origin}/towers`,
  ],
  [
    { ...forProspects, ProspectShareLink: 'https://homes/' },
    'https://homes/project-detail/7',
    'https://homes/towers',
  ],
  [
    { ...forProspects, ProspectShareLink: 'https://homes' },
    'https://homes/project-detail/7',
    'https://homes/towers',
  ],
  [forProspects, 'https://mail?propertyId=7', 'https://mail?propertyId=7'],
])('with %j shares a project as %s and a page as %s', (settings, project, page) => {
  TestBed.inject(GlobalService).orgSettings = { WebEmailViewerLink: 'https://mail', ...settings };
  const addresses = TestBed.inject(SharedAddresses);
  expect(addresses.ofProject(7)).toBe(project);
  expect(addresses.ofPage({ path: 'towers' }, 7)).toBe(page);
});

it('shares no address that works only on the device', () => {
  TestBed.overrideProvider(Device, { useValue: { isNativeApp: true } });
  TestBed.inject(GlobalService).orgSettings = { WebEmailViewerLink: 'https://mail' };
  const address = TestBed.inject(SharedAddresses).ofPage({ path: 'towers' }, 7);
  expect(address).toBe('https://mail?propertyId=7');
});
