import { TestBed } from '@angular/core/testing';
import { FileService } from '#core/files/file.service';
import { PageNavigator } from '#core/navigation/page-navigator';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { Device } from '#core/platform/device';
import { LinkOpener } from '#core/platform/link-opener';
import { InterestDocuments } from './interest-documents';

const LINK = 'view?t=1&interestDocId=d1';

it.each([
  ['png', true, 'i1', [`viewer ${LINK}&interestId=i1`]],
  ['pdf', false, '', [`window ${LINK}`]],
  ['pdf', true, '', [`saved Cheque.pdf ${LINK}`, 'toast']],
])("opens an interest's %s (on a device: %s)", async (DocType, isNativeApp, interest, expected) => {
  const done: string[] = [];
  const open = (_: unknown, { files: [file] }: { files: { Url: string }[] }) =>
    done.push(`viewer ${file?.Url}`);
  const files = {
    downloadFile: (name: string, _: string, url: string) => done.push(`saved ${name} ${url}`),
    showFileDownloadToast: () => done.push('toast'),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: Device, useValue: { isNativeApp } },
      { provide: FileService, useValue: files },
      { provide: LinkOpener, useValue: { handOver: (url: string) => done.push(`window ${url}`) } },
      { provide: OrganisationTexts, useValue: { documentLinkBase: () => 'view?t=1' } },
      { provide: PageNavigator, useValue: { open } },
    ],
  });
  const documents = TestBed.inject(InterestDocuments);
  await documents.view({ Title: 'Not uploaded', DocType }, interest, '');
  await documents.view({ Title: 'Cheque', DocType, DefaultDocId: 'd1' }, interest, '');
  expect(done).toEqual(expected);
});
