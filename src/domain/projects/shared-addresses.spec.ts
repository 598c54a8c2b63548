import { TestBed } from '@angular/core/testing';
import type { OrgSettings } from '#core/models/org-settings';
import { GlobalService } from '#core/state/global.service';
import { SharedAddresses } from './shared-addresses';

const forProspects = { AllowProspectAnnouncement: true };

it.each<[OrgSettings, string, string | undefined]>([
  [{ ProspectShareLink: 'https://homes/' }, 'https://mail?propertyId=7', location.href],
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
  [forProspects, 'https://mail?propertyId=7', undefined],
])('with %j shares a project as %s and a page as %s', (settings, project, page) => {
  TestBed.inject(GlobalService).orgSettings = { WebEmailViewerLink: 'https://mail', ...settings };
  const addresses = TestBed.inject(SharedAddresses);
  expect(addresses.ofProject(7)).toBe(project);
  expect(addresses.ofOpenPage({ path: 'towers' })).toBe(page);
});
