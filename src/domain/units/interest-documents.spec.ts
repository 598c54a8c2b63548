import { TestBed } from '@angular/core/testing';
import { Documents } from '#core/files/documents';
import { PageNavigator } from '#core/navigation/page-navigator';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { InterestDocuments } from './interest-documents';

const LINK = 'view?t=1&interestDocId=d1';

it.each([
  ['png', 'i1', [`viewer ${LINK}&interestId=i1`]],
  ['pdf', '', [`outside ${LINK}`]],
])("opens an interest's %s", async (DocType, interest, expected) => {
  const done: string[] = [];
  const open = (_: unknown, { files: [file] }: { files: { Url: string }[] }) =>
    done.push(`viewer ${file?.Url}`);
  const openOutside = (_: unknown, url: string) => done.push(`outside ${url}`);
  TestBed.configureTestingModule({
    providers: [
      { provide: Documents, useValue: { openOutside } },
      { provide: OrganisationTexts, useValue: { documentLinkBase: () => 'view?t=1' } },
      { provide: PageNavigator, useValue: { open } },
    ],
  });
  const documents = TestBed.inject(InterestDocuments);
  await documents.view({ Title: 'Not uploaded', DocType }, interest, '');
  await documents.view({ Title: 'Cheque', DocType, DefaultDocId: 'd1' }, interest, '');
  expect(done).toEqual(expected);
});
