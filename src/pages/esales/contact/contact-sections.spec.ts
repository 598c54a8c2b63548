import { type ContactReply, contactSections, isMultiContacts } from './contact-sections';

const text = { ContactHtml: 'Ann' };
const picture = { ContactImgUrl: 'card.png' };
const terms = { CommissionHtml: '2 %' };

it.each<[string, ContactReply, boolean, number, number, string[], string]>([
  ['contact and terms', { ContactInfo: { ...text, ...terms } }, false, 1, 1, ['C', 'T'], 'C'],
  ['terms alone', { ContactInfo: terms }, false, 0, 1, ['T'], 'T'],
  ['an empty contact', { ContactInfo: { LogoUrl: 'logo.png' } }, false, 0, 0, [], 'C'],
  ['nothing at all', {}, false, 0, 0, [], 'C'],
  ['an own project’s contact only', { ContactInfoMarketplace: [text] }, false, 0, 0, [], 'C'],
  ['several contacts', { ContactInfoMarketplace: [text, {}, picture] }, true, 2, 0, ['C'], 'C'],
  [
    'several contacts, one with terms, whatever the own one has',
    { ContactInfo: terms, ContactInfoMarketplace: [picture, { ...text, ...terms }] },
    true,
    2,
    1,
    ['C', 'T'],
    'C',
  ],
])('shows %s', (_, reply, hasSeveral, contacts, commissions, tabs, first) => {
  const letters: Record<string, string> = { lbl_Contacts: 'C', lbl_Commission: 'T' };
  const sections = contactSections(reply, hasSeveral, (key) => letters[key] ?? key);
  expect(sections.contacts).toHaveLength(contacts);
  expect(sections.commissions).toHaveLength(commissions);
  expect(sections.tabData.map(({ value }) => value)).toEqual(tabs);
  expect(sections.tabData.find(({ selected }) => selected)?.value).toBe(tabs[0]);
  expect(sections.first).toBe({ C: 'Contacts', T: 'Commission' }[first]);
});

it.each([
  [{}, undefined],
  [{ isMarketplace: false }, false],
  [{ isMarketplace: true, TrackPropertyId: 7 }, false],
  [{ isMarketplace: true }, true],
])('%o has several contacts: %s', (project, expected) => {
  expect(isMultiContacts({ Id: 1, Name: 'Harbour One', ...project })).toBe(expected);
});
