import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { box, choose, expectAboveKeyboard, group, pdfFile, pickLead, pickUnit, tap } from './forms';
import { alertOf, answer, barriers, button, leavePage, modal, NO_REPLY } from './screen';
import { ANN } from './session';
import { chooseFromMenu, openUnitList, unitCards, unitId, unitPage } from './units';

test.use({ user: ANN });
test.beforeEach(({ page }) => page.clock.install());

const PDF = pdfFile('cheque.pdf');
/** Mia Chua's, with a cheque as PDF. */
const MIAS = idOf('interest', 30);

const form = (page: Page) => page.locator('app-unit-interest-form');
const view = (page: Page) => page.locator('app-unit-interest-view');

async function save(page: Page, clickCount = 1): Promise<void> {
  // Taps on the save button within half a second count as one.
  await page.clock.fastForward(600);
  await button(page, 'Save').click({ clickCount });
}

test('an interest is recorded from a unit, changed from its lead, and deleted', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  await page.goto(unitPage('#08-03'));
  await button(page, 'Unit interest (0)').click();
  await button(page, 'Add unit interest').first().click();
  await save(page);
  await answer(page, 'all required details');
  await choose(form(page).locator('[data-field=Purpose]'), 'To let');
  await save(page);
  await answer(page, "buyer's required details");
  await pickLead(form(page), 'Omar Aziz');
  await expect(box(form(page), 'E-mail')).toHaveValue('omar.aziz@x.test');
  await tap(form(page), 'Remove');
  await answer(page, 'will be cleared');
  await expect(box(form(page), 'E-mail')).toHaveValue('');
  await choose(form(page).locator('[data-field=Purpose]'), 'To let');
  await box(form(page), 'Name').fill('Pia Lund');
  await box(form(page), 'Mobile').fill('91234567');
  await box(form(page), 'Cheque number').fill('000777');
  await expectAboveKeyboard(box(form(page), 'Cheque number'));
  await group(form(page), 'Cheque').locator('input').setInputFiles(PDF);
  await expect(group(form(page), 'Cheque')).toContainText(/Ann Lee - \d\d\/\d\d\/\d{4} \d\d:\d\d/);
  await tap(form(page), 'Add unit');
  await pickUnit(group(form(page), '2nd Priority'), '#08-02');
  expect(await barriers(page, 'app-unit-interest-form')).toEqual([]);

  // Nothing is lost with a reply; then the known number is asked about, and a double tap sends once.
  await control.next('AddUnitInterest', { fail: 0 });
  await save(page);
  await answer(page, 'error in processing');
  await save(page, 2);
  await answer(page, 'it may have worked');
  await answer(page, 'has this number already');
  await expect(view(page).locator('dd')).toContainText([
    'Pia Lund',
    'To let',
    '000777',
    '#08-03',
    '#08-02',
  ]);
  const sent = await control.log('AddUnitInterest');
  expect(sent).toHaveLength(3);
  expect(sent[2]?.body).toMatchObject({
    Units: [unitId('#08-03'), unitId('#08-02')],
    Buyers: [{ Mobile: '+65 91234567', Duplicate: true }],
    InterestFields: { DocumentId: expect.stringMatching(/\.pdf$/) },
  });
  expect(await barriers(page, 'app-unit-interest-view')).toEqual([]);
  await leavePage(page);
  await expect(button(page, 'Unit interest (1)')).toBeVisible();

  await button(page, 'Pia Lund').click();
  await tap(view(page), 'Pia Lund');
  await button(page, /^Units ?\(2\)/).click();
  await chooseFromMenu(page.locator('app-lead-detail article').first(), 'Edit');
  await expect(box(form(page), 'Cheque number')).toHaveValue('000777');
  await expect(form(page).getByRole('heading', { name: 'Buyer' })).toBeHidden();
  await tap(group(form(page), '2nd Priority'), 'Remove');
  await save(page);
  await expect(view(page).locator('dd').last()).toContainText('#08-03');

  // The interest's page is now in the history twice. Neither reads it again.
  await control.clearLog();
  await chooseFromMenu(view(page).locator('ion-header'), 'Delete');
  await answer(page, 'Delete this unit interest?');
  await expect(button(page, /^Units ?\(0\)/)).toBeVisible();
  await page.goBack();
  await expect(button(page, 'Unit interest (0)')).toBeVisible();
  expect(await control.log('GetUnitInterestDetail')).toEqual([]);
  await expect(alertOf(page)).toBeHidden();
});

test('a new interest is counted where its unit was found', { tag: '@phone' }, async ({ page }) => {
  await openUnitList(page, 7);
  await button(page, 'Search units').click();
  await page.getByRole('searchbox').fill('#03-0');
  await page.clock.runFor(600);
  const found = unitCards(page).filter({ hasText: 'Available' }).first();
  await found.click();
  await button(page, 'Unit interest (0)').click();
  await button(page, 'Add unit interest').first().click();
  await pickLead(form(page), 'Omar Aziz');
  await choose(form(page).locator('[data-field=Purpose]'), 'To let');
  await save(page);
  await expect(view(page)).toContainText('Omar Aziz');
  await leavePage(page);
  await leavePage(page);
  await expect(found.locator('.nv-count')).toHaveText('1');
});

test('a note stays with the buyer it is about', { tag: '@phone' }, async ({ page }) => {
  const note = box(form(page), 'Notes');
  const purpose = form(page).locator('[data-field=Purpose]');
  await page.goto(unitPage('#08-03'));
  await button(page, 'Unit interest (0)').click();
  await button(page, 'Add unit interest').first().click();
  await tap(form(page), 'Add notes');
  await note.fill('Likes the sea');
  await choose(purpose, 'To let');
  await pickLead(form(page), 'Omar Aziz');
  await expect(box(form(page), 'Name')).toHaveValue('Omar Aziz');
  await expect(note).toHaveValue('Likes the sea');
  const letting = purpose.getByRole('button', { name: 'To let' });
  await expect(letting).toHaveCount(1);

  await pickLead(form(page), 'Dana Koh');
  await answer(page, 'will be cleared');
  await expect(box(form(page), 'Name')).toHaveValue('Dana Koh');
  await expect(note).toHaveValue('');
  await expect(letting).toHaveCount(0);
  await choose(purpose, 'To live in');
  await save(page);
  await expect(view(page).locator('dd')).toContainText(['Dana Koh', 'To live in']);
  await expect(view(page)).not.toContainText('Likes the sea');
});

test(
  'an edit takes another lead, without the cheque and note of the first, and returns to the one view',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    await page.goto(unitPage('#05-02'));
    await button(page, 'Unit interest (3)').click();
    await button(page, 'Mia Chua').click();
    await expect(group(view(page), 'Cheque').locator('.owicon-document-pdf')).toBeVisible();

    expectedErrors.push(NO_REPLY);
    await control.next('GetBookingSalesRep', { fail: 500 });
    await tap(view(page), 'Edit');
    // To type another name over Mia's would rename her.
    for (const name of ['Name', 'Mobile']) await expect(box(form(page), name)).not.toBeEditable();
    const note = box(form(page), 'Notes');
    await expect(note).toHaveValue(/move in next year/);
    await pickLead(form(page), 'Dana Koh');
    await answer(page, 'will be cleared');
    await expect(note).toHaveValue('');
    const cheque = group(form(page), 'Cheque');
    await cheque
      .locator('input')
      .setInputFiles({ ...PDF, name: 'cheque.png', mimeType: 'image/png' });
    await expect(cheque.locator('.owicon-document-pdf')).toBeHidden();
    await expect(cheque).toContainText('Ann Lee');
    await pickLead(form(page), 'Mia Chua');
    await answer(page, 'will be cleared');
    await expect(cheque.locator('.owicon-document-pdf')).toBeVisible();
    await expect(note).toHaveValue(/move in next year/);
    // Mia keeps her own cheque while nothing is saved.
    await tap(form(page), 'Close');
    await answer(page, 'Close anyway?');
    await expect(group(view(page), 'Cheque').locator('.owicon-document-pdf')).toBeVisible();

    await tap(view(page), 'Edit');
    await box(form(page), 'Address').fill('3 Own Lane');
    await pickLead(form(page), 'Dana Koh');
    await answer(page, 'will be cleared');
    await expect(box(form(page), 'E-mail')).toHaveValue('dana@x.test');
    await expect(box(form(page), 'Address')).toHaveValue('12 Lantern Quay');
    await choose(form(page).locator('[data-field=Purpose]'), 'To let');
    await control.next('UpdateUnitInterest', { reply: { Code: '1', Message: 'Not today' } });
    await save(page);
    await answer(page, 'Not today');
    await save(page);
    await expect(form(page)).toHaveCount(0);
    await expect(view(page).locator('dd')).toContainText(['Dana Koh', 'Ann Lee']);
    await expect(group(view(page), 'Cheque').locator('.owicon-document-pdf')).toBeHidden();
    const [, saved] = await control.log('UpdateUnitInterest');
    expect(saved?.body).toMatchObject({
      Buyers: [{ Id: idOf('lead', 1) }],
      InterestFields: { Id: MIAS, DocumentId: null },
    });
    await page.goBack();
    await expect(page).toHaveURL(unitPage('#05-02'));
  },
);

test(
  'an interest of a lead without a phone asks for the phone',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto(`/lead-management/lead-detail/${idOf('lead', 7)}`);
    await button(page, /^Units ?\(/).click();
    await button(page, 'Add unit interest').click();
    await choose(form(page).locator('[data-field=Purpose]'), 'To let');
    await expect(box(form(page), 'Name')).not.toBeEditable();
    await box(form(page), 'Mobile').fill('98765432');
    await tap(form(page), 'Unit number');
    const search = modal(page).getByRole('searchbox');
    await search.fill('#08');
    await expect(button(page, '#08-02').first()).toBeVisible();
    // The units of the search before must not stay.
    const none = { Code: '2', ListAvailUnits: null };
    await control.next('GetAvailableUnitsForInterest', { reply: none });
    await search.fill('#99');
    await expect(modal(page)).toContainText('No units found');
    await tap(modal(page), 'Close');
    await pickUnit(form(page), '#08-02');
    await save(page);
    await expect(view(page).locator('dd')).toContainText(['Uma Rao']);
    const [saved] = await control.log('AddUnitInterest');
    expect(saved?.body['Buyers']).toMatchObject([
      { Id: idOf('lead', 7), Name: 'Uma Rao', Mobile: '+65 98765432' },
    ]);
  },
);

test(
  'an interest opened by its address needs its project',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await page.goto(`/unit-interest-view/${MIAS}`);
    await tap(view(page), 'Edit');
    await expect(box(form(page), 'Name')).toHaveValue('Mia Chua');
    // The address of the form alone doesn't tell what it is for.
    await page.goBack();
    await expect(form(page)).toHaveCount(0);
    await page.goForward();
    await answer(page, 'error in processing');
    await expect(form(page)).toHaveCount(0);

    const UnitInterestDetail = { Id: MIAS, PropertyId: idOf('project', 999) };
    await control.next('GetUnitInterestDetail', { reply: { UnitInterestDetail } });
    await page.reload();
    await answer(page, 'The project was not found.');
    await expect(view(page)).toHaveCount(0);
  },
);

test(
  'a buyer whom a colleague has changed stays changed',
  { tag: '@desktop' },
  async ({ page, control }) => {
    const other = await page.context().newPage();
    for (const one of [page, other]) {
      await one.goto(`/unit-interest-view/${MIAS}`);
      await expect(view(one)).toContainText('Mia Chua');
      await tap(view(one), 'Edit');
    }
    await box(form(other), 'E-mail').fill('new@x.test');
    await tap(form(other), 'Add unit');
    await pickUnit(group(form(other), '2nd Priority'), '#08-02');
    await save(other);
    await expect(view(other)).toContainText('new@x.test');
    await box(form(page), 'Address').fill('3 Own Lane');
    await box(form(page), 'Cheque number').fill('000777');
    await save(page);
    const kept = ['new@x.test', '3 Own Lane', '000777', '#08-02'];
    await expect(view(page).locator('dd')).toContainText(kept);

    // From a lead's page, the buyer isn't even on the form.
    await page.goto(`/lead-management/lead-detail/${idOf('lead', 2)}`);
    await button(page, /^Units ?\(/).click();
    await button(page, 'Add unit interest').click();
    await choose(form(page).locator('[data-field=Purpose]'), 'To let');
    await control.next('LeadDetail', { reply: { Email: 'newer@x.test' } });
    await save(page);
    await expect
      .poll(async () => (await control.log('AddUnitInterest')).map(({ body }) => body['Buyers']))
      .toMatchObject([[{ Email: 'newer@x.test' }]]);
  },
);
