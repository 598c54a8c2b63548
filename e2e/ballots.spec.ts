import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { box, expectAboveKeyboard, group, pdfFile, pickLead, pickUnit, tap } from './forms';
import { chooseAction, leadCards } from './lead-cards';
import { lastSent } from './organisation';
import { alertOf, answer, barriers, button, leavePage, NO_REPLY, replyLate } from './screen';
import { GRACE } from './session';
import { chooseFromMenu, unitPage } from './units';

test.use({ user: GRACE });
test.beforeEach(({ page }) => page.clock.install());

const [OPAL_RISE, FERN_VALLEY, CEDAR_WHARF] = [5, 6, 7];
const PDF = pdfFile('cheque.pdf');

const openList = (page: Page, project: number) =>
  page.goto(`/project/${idOf('project', project)}/ballots`);
const cards = (page: Page) => page.locator('app-ballots app-nv-ballot');
const hits = (page: Page) => page.locator('app-ballots-search app-nv-ballot');
const form = (page: Page) => page.locator('app-ballot-form');
const section = (page: Page, name: string) => form(page).getByRole('region', { name, exact: true });
const saveButton = (page: Page) => form(page).getByRole('button', { name: /^(Save|Submit)/ });

async function save(page: Page): Promise<void> {
  // Taps on the save button within half a second count as one.
  await page.clock.fastForward(600);
  await saveButton(page).click();
}

test('a ballot is made, edited a section at a time, and queues for its unit', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  await openList(page, FERN_VALLEY);
  await button(page, 'Add ballot').click();
  const details = section(page, 'Ballot');
  const [first, second] = [group(form(page), 'Buyer 1'), group(form(page), 'Buyer 2')];
  await box(details, 'Ballot number').fill('B-6100');
  await details.locator('ion-select').click();
  await page.getByRole('radio', { name: 'Transfer' }).click();
  await expect(page.locator('ion-popover')).toBeHidden();
  await box(details, 'Sales representative').fill('Grace Ong');
  await save(page);
  await answer(page, 'Please upload Cheque');
  await expect(group(details, 'Cheque')).toBeInViewport();
  await group(details, 'Cheque').locator('input').setInputFiles(PDF);
  await expect(group(details, 'Cheque')).toContainText('Grace Ong');

  await box(first, 'Name').fill('Pia Lund');
  await box(first, 'Mobile').fill('91234567');
  await box(first, 'Address').fill('Lantern');
  await tap(first, '12 Lantern Quay');
  await expect(box(first, 'Postal code')).toHaveValue('098112');
  await tap(form(page), 'Add buyer');
  await pickLead(second, 'Mia Chua');
  await expect(box(second, 'Name')).not.toBeEditable();
  await pickUnit(group(form(page), 'Option 1'), '#08-01');
  expect(await barriers(page, 'app-ballot-form')).toEqual([]);

  // Nothing is lost with a reply; then the known number is asked about, and a double tap sends once.
  await control.next('CreateBallot', { fail: 0 });
  await save(page);
  await answer(page, 'error in processing');
  await page.clock.fastForward(600);
  await saveButton(page).dblclick();
  await answer(page, 'has this number already');
  await expect(details).toContainText(/B-6100.*Transfer.*Cheque/s);
  const created = await control.log('CreateBallot');
  expect(created).toHaveLength(3);
  expect(created[2]?.body['Buyers']).toMatchObject([
    { Mobile: '+65 91234567', Address1: '12 Lantern Quay', Country: '1', Duplicate: true },
    { Id: idOf('lead', 3), Duplicate: true },
  ]);

  // What was cancelled is not saved with the next edit.
  await tap(details, 'Edit');
  await expect(section(page, 'Buyer').getByRole('button', { name: 'Edit' })).toBeDisabled();
  await box(details, 'Registration number').fill('dropped');
  await tap(form(page), 'Cancel');
  await tap(details, 'Edit');
  await box(details, 'Payment reference').fill('T-77');
  await save(page);
  await expect(details.locator('dd')).toContainText(['B-6100', 'T-77']);
  await expect(details).not.toContainText('dropped');

  await tap(section(page, 'Buyer'), 'Edit');
  await tap(second, 'Remove');
  await box(first, 'E-mail').fill('pia@x.test');
  await save(page);
  await expect(section(page, 'Buyer').locator('dd')).toContainText(['pia@x.test', 'Singapore']);
  await expect(section(page, 'Buyer')).not.toContainText('Mia Chua');

  const interests = section(page, 'Unit interest');
  await tap(interests, 'Edit');
  await tap(interests, 'Add unit');
  await pickUnit(interests, '#08-01');
  await save(page);
  await expect(interests.locator('dl')).toHaveText(/1st Priority\s*#08-01/);
  expect(await barriers(page, 'app-ballot-form')).toEqual([]);

  await tap(section(page, 'Unit selection'), '#08-01');
  await button(page, /^Priority \(/).click();
  await expect(page.locator('app-priority-tab')).toContainText('Pia Lund');
  await leavePage(page);
  await expect(details).toBeVisible();
  await leavePage(page);
  await expect(cards(page).first()).toContainText(/B-6100.*Pia Lund.*#08-01/s);
});

test(
  'an edited ballot keeps a way to pay that is no longer on offer, and is deleted however the service writes it',
  { tag: '@phone' },
  async ({ page, control }) => {
    let replies = 0;
    await page.route('**/GetBallotDetails', async (route) => {
      const response = await route.fetch();
      const { Ballots } = (await response.json()) as { Ballots: object[] };
      const PaymentMethod = replies++ % 2 ? 9 : '9';
      // No code, and a field that the app doesn't know.
      await route.fulfill({ json: { Ballots: [{ ...Ballots[0], PaymentMethod, replies }] } });
    });
    await openList(page, FERN_VALLEY);
    await cards(page).filter({ hasText: 'B-6002' }).click();
    const details = section(page, 'Ballot');
    await tap(details, 'Edit');
    await box(details, 'Payment reference').fill('T-77');
    await save(page);
    await expect(details.locator('dd', { hasText: 'T-77' })).toBeVisible();
    expect(await lastSent(control, 'UpdateBallot')).toMatchObject({ PaymentMethod: '9' });
    await chooseFromMenu(form(page).locator('ion-header'), 'Delete');
    await answer(page, 'Delete this ballot?');
    await expect(cards(page)).toHaveText([/B-6003/, /B-6001/]);
  },
);

test(
  'a stored ballot needs its list of documents only for an edit, which works without one, too',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await control.next('GetBallotDocTemplates', { fail: 500 });
    await openList(page, FERN_VALLEY);
    await cards(page).filter({ hasText: 'B-6002' }).click();
    const details = section(page, 'Ballot');
    await tap(details, 'Edit');
    await expect(page.getByText('error in processing')).toBeVisible();
    await expect(saveButton(page)).toHaveCount(0);
    await control.next('GetBallotDocTemplates', { reply: { Code: '1' } });
    await tap(details, 'Edit');
    await expect(box(details, 'Payment reference')).toBeVisible();
    await expect(group(details, 'Cheque')).toHaveCount(0);
  },
);

test(
  'a picked lead gets nothing of the buyer before, and a ballot is deleted',
  { tag: '@phone' },
  async ({ page, control }) => {
    await openList(page, FERN_VALLEY);
    await cards(page).filter({ hasText: 'B-6002' }).click();
    await tap(section(page, 'Ballot'), 'Cheque');
    await expect(page.locator('app-file-viewer canvas').first()).toBeVisible();
    await page.goBack();

    const buyers = section(page, 'Buyer');
    const [first, second] = [group(buyers, 'Buyer 1'), group(buyers, 'Buyer 2')];
    await tap(buyers, 'Edit');
    const passport = { Id: 'd1', TemplateId: 'buyer-identity', DocType: 'jpg', SubTitle: 'Scan' };
    await control.next('LeadDetail', { reply: { PostalCode: '111', LeadDocuments: [passport] } });
    await pickLead(first, 'Mia Chua');
    await expect(box(first, 'Postal code')).toHaveValue('111');
    await expect(group(first, 'Passport')).toContainText('Scan');
    await tap(buyers, 'Add buyer');
    await pickLead(second, 'Mia Chua');
    await expect(page.locator('ion-toast')).toContainText('added already');
    await tap(second, 'Remove');
    await tap(first, 'Remove');
    await expect(box(first, 'Postal code')).toHaveValue('');
    await expect(first.getByRole('button', { name: 'Remove' })).toBeHidden();

    // Uma has no phone, and must not get Pia's.
    await box(first, 'Name').fill('Pia Lund');
    await box(first, 'Mobile').fill('91234567');
    await expectAboveKeyboard(box(first, 'Mobile'));
    await group(first, 'Passport').locator('input').setInputFiles(PDF);
    await expect(group(first, 'Passport')).toContainText('Grace Ong');
    await pickLead(first, 'Uma Rao');
    await answer(page, 'will be cleared', 'Cancel');
    await expect(box(first, 'Name')).toHaveValue('Pia Lund');
    await pickLead(first, 'Uma Rao');
    await answer(page, 'will be cleared');
    await expect(box(first, 'Name')).toHaveValue('Uma Rao');
    await expect(box(first, 'Mobile')).toHaveValue('');
    await expect(group(first, 'Passport')).not.toContainText('Grace Ong');
    await box(first, 'Address').fill('3 Own Lane');
    await control.next('UpdateBallot', { reply: { Code: '100', Message: 'Known buyer' } });
    await save(page);
    await answer(page, 'Known buyer');
    await expect(buyers.locator('dd')).toContainText(['Uma Rao', '3 Own Lane']);
    const [, again] = await control.log('UpdateBallot');
    expect(again?.body['Buyers']).toMatchObject([
      { Id: idOf('lead', 7), Mobile: '', LeadDocuments: [], Duplicate: true },
    ]);

    await chooseFromMenu(form(page).locator('ion-header'), 'Delete');
    await answer(page, 'Delete this ballot?');
    await expect(cards(page)).toHaveText([/B-6003/, /B-6001/]);
  },
);

test(
  'Back opens a ballot in its own project, whatever was selected since',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await openList(page, CEDAR_WHARF);
    await cards(page).first().click();
    await expect(section(page, 'Buyer')).toBeVisible();
    await page.getByRole('link', { name: 'Enquiries' }).click();
    await leadCards(page).first().click();
    await expect(button(page, /^Units/)).toBeVisible();
    await leavePage(page);
    await leavePage(page);
    await tap(section(page, 'Ballot'), 'Edit');
    await box(section(page, 'Ballot'), 'Payment reference').fill('T-77');
    await save(page);
    await expect(section(page, 'Ballot')).toContainText('T-77');
    expect(await lastSent(control, 'UpdateBallot')).toMatchObject({
      PropertyId: idOf('project', CEDAR_WHARF),
    });
  },
);

test(
  'after the launch the first in a queue books or steps back',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await openList(page, OPAL_RISE);
    await button(page, 'Search ballots').click();
    await page.getByRole('searchbox').fill('B-5001');
    await hits(page).click();
    const priorities = section(page, 'Unit selection');
    const option = group(priorities, 'Option 1');
    await expect(priorities.getByRole('button', { name: 'Edit' })).toBeDisabled();

    await control.next('GetBookingDetails', { reply: { Code: '203', Message: 'Not released' } });
    await tap(option, 'Sell / Reserve');
    await answer(page, 'Not released');
    await tap(option, 'Not buying');
    await answer(page, 'Not buying?');
    await expect(option.locator('app-ballot-status')).toHaveText('Not buying');
    await tap(priorities, 'Sell / Reserve');
    await expect(page.locator('ion-modal.modal-large')).toBeVisible();
    const [asked] = await control.log('GetBookingDetails');
    expect(asked?.body['BallotId']).toBe(idOf('ballot', 5));
    await expect(alertOf(page)).toBeHidden();

    // What these buyers have reserved is no longer theirs to refuse.
    await page.locator('ion-modal').getByRole('button', { name: 'Reserve', exact: true }).click();
    await expect(priorities.locator('app-ballot-status')).toHaveText(['Not buying', 'Bought']);
    await expect(priorities.getByRole('button', { name: 'Sell / Reserve' })).toHaveCount(0);
    await expect(priorities.getByRole('button', { name: 'Not buying' })).toHaveCount(0);
  },
);

test(
  'a ballot that is deleted leaves the search, and says so where it is still listed',
  { tag: '@phone' },
  async ({ page }) => {
    const search = async (on: Page) => {
      await openList(on, FERN_VALLEY);
      await button(on, 'Search ballots').click();
      await on.getByRole('searchbox').fill('B-600');
      await expect(hits(on)).toHaveCount(3);
    };
    const older = await page.context().newPage();
    await search(older);
    await search(page);
    await hits(page).filter({ hasText: 'B-6002' }).click();
    await chooseFromMenu(form(page).locator('ion-header'), 'Delete');
    await answer(page, 'Delete this ballot?');
    await expect(hits(page)).toHaveText([/B-6003/, /B-6001/]);

    await hits(older).filter({ hasText: 'B-6002' }).click();
    await answer(older, 'This ballot is not there any more.');
    await expect(hits(older)).toHaveText([/B-6003/, /B-6001/]);
  },
);

test('an edit starts from what others have saved since', { tag: '@desktop' }, async ({ page }) => {
  const other = await page.context().newPage();
  for (const one of [page, other]) {
    await openList(one, FERN_VALLEY);
    await cards(one).filter({ hasText: 'B-6002' }).click();
    await expect(section(one, 'Buyer')).toBeVisible();
  }
  await tap(section(other, 'Buyer'), 'Edit');
  await box(section(other, 'Buyer'), 'E-mail').fill('new@x.test');
  await saveButton(other).click();
  await expect(section(other, 'Buyer')).toContainText('new@x.test');

  await tap(section(page, 'Buyer'), 'Edit');
  await box(section(page, 'Buyer'), 'Address').fill('3 Own Lane');
  await save(page);
  await expect(section(page, 'Buyer').locator('dd')).toContainText(['new@x.test', '3 Own Lane']);
});

test(
  'a buyer who is corrected as a lead shows so on return',
  { tag: '@phone' },
  async ({ page }) => {
    const lead = page.locator('app-lead-generate');
    const interest = page.locator('app-unit-interest-view');
    const correct = async (shown: Locator, name: string, corrected: string) => {
      await tap(shown, name);
      await chooseAction(page.locator('app-lead-header'), 'Edit');
      await box(lead, 'Name').fill(corrected);
      await tap(lead, 'Save');
      await expect(lead).toHaveCount(0);
      await leavePage(page);
      await expect(shown).toContainText(corrected);
    };
    await openList(page, FERN_VALLEY);
    await cards(page).filter({ hasText: 'B-6002' }).click();
    await correct(section(page, 'Buyer'), 'Yusuf Ismail', 'Yusuf Isa');
    await leavePage(page);
    await expect(cards(page).filter({ hasText: 'B-6002' })).toContainText('Yusuf Isa');
    await page.goto(unitPage('#05-02'));
    await button(page, /^Unit interest/).click();
    await tap(page.locator('app-interest-tab'), /^Mia Chua/);
    await correct(interest, 'Mia Chua', 'Mia Chow');
    await leavePage(page);
    await expect(page.locator('app-interest-tab')).toContainText('Mia Chow');
  },
);

test('a queue leads from one ballot to another', { tag: '@phone' }, async ({ page }) => {
  await openList(page, OPAL_RISE);
  await cards(page).first().click();
  await tap(group(form(page), 'Option 1'), '#');
  await button(page, /^Priority \(/).click();
  const bella = page.locator('app-priority-tab app-nv-unitinterest-list-item', {
    hasText: 'Bella Pang',
  });
  await expect(bella).not.toContainText('Not buying');
  await tap(bella, /^Bella Pang/);
  await expect(section(page, 'Buyer')).toContainText('Bella Pang');
  await tap(form(page).last(), 'Not buying');
  await answer(page, 'Not buying?');
  await expect(form(page).last().getByRole('button', { name: 'Not buying' })).toHaveCount(0);
  await leavePage(page);
  await expect(bella).toContainText('Not buying');
  await leavePage(page);
  await expect(section(page, 'Ballot')).toContainText('B-5045');
});

test(
  'the list doesn’t look empty while its filters load, and opens again meanwhile',
  { tag: '@phone' },
  async ({ page, control }) => {
    await control.next('getunitfiltersetting', { pending: true, times: 2 });
    await page.goto(`/project-detail/${idOf('project', CEDAR_WHARF)}`);
    const link = page.locator('app-quick-links').getByRole('button', { name: 'Ballots' });
    const loader = page.locator('.custom-loading');
    await link.click();
    await expect(button(page, 'Search ballots')).toBeVisible();
    await expect(loader).toBeVisible();

    await leavePage(page);
    await link.click();
    await expect(cards(page).first()).toBeVisible();
    // Sooner than the first request times out.
    await expect(loader).toBeHidden({ timeout: 10_000 });
  },
);

test('the list pages, filters and searches', { tag: '@phone' }, async ({ page, control }) => {
  // It starts with what the organisation has ticked.
  const Values = [
    { Id: 1, Value: 'First morning', Selected: true },
    { Id: 2, Value: 'Weekend draw' },
  ];
  const ListFilters = [{ Key: 'BallotEvent', Title: 'Event', Type: 4, Values }];
  await control.next('getunitfiltersetting', { reply: { FilterSettings: { ListFilters } } });
  await openList(page, CEDAR_WHARF);
  await expect(cards(page).first()).toContainText(/B-7020.*First morning/s);
  expect(await barriers(page, 'app-ballots')).toEqual([]);
  await expect(page.locator('app-ballots h2')).toHaveText('Ballots (10)');
  await expect(button(page, 'Filter by')).toContainText('1');

  await openList(page, OPAL_RISE);
  await expect(page.locator('app-ballots h2')).toHaveText('Ballots (45)');
  await control.next('GetBallotList', { pending: true });
  await cards(page).last().scrollIntoViewIfNeeded();
  await expect(page.locator('app-more-cards ion-spinner')).toBeAttached();
  await replyLate(page, control, 'GetBallotList');
  await expect(cards(page)).toHaveCount(40);
  await button(page, 'Filter by').click();
  await page.getByText('Approved').click();
  await button(page, /^Filter$/).click();
  await button(page, 'Clear all filters').click();
  await expect(page.locator('app-ballots h2')).toHaveText('Ballots (45)');

  // An emptied search stays empty.
  await button(page, 'Search ballots').click();
  const field = page.getByRole('searchbox');
  await field.fill('B-504');
  await expect(page.getByText('Showing 6 Ballots')).toBeVisible();
  await control.next('GetBallotList', { pending: true });
  await field.fill('B-503');
  await expect(page.locator('app-ballots-search ion-spinner')).toBeVisible();
  await field.clear();
  await replyLate(page, control, 'GetBallotList');
  await expect(hits(page)).toHaveCount(0);
});
