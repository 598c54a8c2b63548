import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { box, choose, group, pdfFile, pickLead, pickUnit, tap } from './forms';
import { lastSent, sentTo } from './organisation';
import { alertOf, answer, button, loseReply, NO_REPLY } from './screen';
import { GRACE } from './session';
import { chooseFromMenu } from './units';

test.use({ user: GRACE });
test.beforeEach(({ page }) => page.clock.install());

const FAILED = 'error in processing';
const form = (page: Page) => page.locator('app-ballot-form');
const section = (page: Page, name: string) => form(page).getByRole('region', { name, exact: true });
const cards = (page: Page) => page.locator('app-ballots app-nv-ballot');
const openList = (page: Page) => page.goto(`/project/${idOf('project', 6)}/ballots`);

async function save(page: Page): Promise<void> {
  // Taps on the save button within half a second count as one.
  await page.clock.fastForward(600);
  await tap(form(page), /^(Save|Submit)/);
}

async function openBallot(page: Page, number: string): Promise<void> {
  await openList(page);
  await cards(page).filter({ hasText: number }).click();
}

test(
  'what two people change in one ballot is kept, or the second is asked',
  { tag: '@desktop' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    const other = await page.context().newPage();
    const edit = async (name: string) => {
      for (const one of [page, other]) await tap(section(one, name), 'Edit');
    };
    for (const one of [page, other]) await openBallot(one, 'B-6002');

    const buyers = section(other, 'Buyer');
    await edit('Buyer');
    await box(buyers, 'E-mail').fill('new@x.test');
    await tap(buyers, 'Add buyer');
    await pickLead(group(buyers, 'Buyer 2'), 'Mia Chua');
    await save(other);
    await expect(buyers).toContainText(/new@x.test.*Mia Chua/s);
    await box(section(page, 'Buyer'), 'Address').fill('3 Own Lane');
    await save(page);
    await expect(section(page, 'Buyer')).toContainText(/new@x.test.*3 Own Lane.*Mia Chua/s);

    const reference = (one: Page) => box(section(one, 'Ballot'), 'Payment reference');
    await edit('Ballot');
    await reference(other).fill('T-1');
    await save(other);
    await expect(section(other, 'Ballot')).toContainText('T-1');
    await reference(page).fill('T-2');
    await save(page);
    await answer(page, /Theirs: Payment reference T-1\s*Mine: Payment reference T-2/, 'Theirs');
    await expect(section(page, 'Ballot').locator('dd')).toContainText(['T-1']);

    // What was saved without a reply is nobody else's change.
    const own = section(page, 'Buyer');
    const pia = group(own, 'Buyer 3');
    await tap(own, 'Edit');
    await group(own, 'Passport').first().locator('input').setInputFiles(pdfFile('passport.pdf'));
    await expect(group(own, 'Passport').first()).toContainText('Grace Ong');
    await tap(own, 'Add buyer');
    await box(pia, 'Name').fill('Pia Lund');
    await box(pia, 'Mobile').fill('81112222');
    await box(pia, 'E-mail').fill('pai@x.test');
    await loseReply(page, 'UpdateBallot');
    await save(page);
    await answer(page, FAILED);
    await box(pia, 'E-mail').fill('pia@x.test');
    await save(page);
    await expect(own).toContainText(/Pia Lund.*pia@x.test/s);
    const [first, last] = (await sentTo(control, 'UpdateBallot')).slice(-2);
    expect(first?.['Buyers']).toMatchObject([{}, {}, { Email: 'pai@x.test' }]);
    expect(last?.['Buyers']).toMatchObject([{}, {}, { Id: expect.any(String) }]);

    // What was entered for a buyer whom the other takes off the ballot isn't saved for the rest, nor dropped.
    const remove = async (name: string) => {
      await tap(buyers, 'Edit');
      await tap(group(buyers, name), 'Remove');
      await save(other);
      await expect(buyers.getByRole('button', { name: 'Edit' })).toBeVisible();
    };
    await tap(section(page, 'Ballot'), 'Edit');
    await reference(page).fill('T-3');
    await remove('Buyer 3');
    await save(page);
    await answer(page, 'This has changed in the meantime');
    await expect(own).not.toContainText('Pia Lund');
    await save(page);
    await expect(section(page, 'Ballot').locator('dd')).toContainText(['T-3']);
    await tap(own, 'Edit');
    await box(group(own, 'Buyer 2'), 'Address').fill('5 Own Lane');
    await remove('Buyer 2');
    await save(page);
    await answer(page, /Theirs: [^,]*Mine: .*, Mia Chua/s, 'Mine');
    await expect(own).toContainText(/Mia Chua.*5 Own Lane/s);
  },
);

test(
  'a new ballot without a reply is in the list, and undoes nothing in its lead',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await openList(page);
    await button(page, 'Add ballot').click();
    const details = section(page, 'Ballot');
    await box(details, 'Ballot number').fill('B-6100');
    await choose(details, 'Transfer');
    await box(details, 'Sales representative').fill('Grace Ong');
    await group(details, 'Cheque').locator('input').setInputFiles(pdfFile('cheque.pdf'));
    await expect(group(details, 'Cheque')).toContainText('Grace Ong');
    const buyer = group(form(page), 'Buyer 1');
    await pickLead(buyer, 'Mia Chua');
    await expect(box(buyer, 'Name')).toHaveValue('Mia Chua');
    await box(buyer, 'Address').fill('3 Own Lane');
    await pickUnit(group(form(page), 'Option 1'), '#08-01');

    await control.next('LeadDetail', { reply: { Email: 'corrected@x.test' } });
    await loseReply(page, 'CreateBallot');
    await save(page);
    await answer(page, FAILED);
    expect((await lastSent(control, 'CreateBallot'))?.['Buyers']).toMatchObject([
      { Id: idOf('lead', 3), Email: 'corrected@x.test', Address1: '3 Own Lane' },
    ]);
    await save(page);
    await answer(page, 'exists already');
    await tap(form(page), 'Close');
    await alertOf(page).getByRole('button', { name: 'OK' }).click();
    await expect(cards(page).first()).toContainText('B-6100');

    await cards(page).first().click();
    await loseReply(page, 'DeleteBallot');
    await chooseFromMenu(form(page).locator('ion-header'), 'Delete');
    await answer(page, 'Delete this ballot?');
    await expect(page.locator('ion-toast')).toContainText(FAILED);
    await page.goBack();
    await expect(cards(page).first()).toContainText('B-6003');
  },
);

test(
  'new texts of the organisation leave what is typed',
  { tag: '@phone' },
  async ({ page, control }) => {
    const reply = { LocaleSettings: { AppLocale: { lbl_AddBuyer: 'One more' } } };
    await control.next('SyncSettings', { pending: true, reply });
    await openList(page);
    await button(page, 'Add ballot').click();
    const number = box(form(page), 'Ballot number');
    await number.fill('B-6100');
    await control.release('SyncSettings');
    await expect(button(page, 'One more')).toBeVisible();
    await expect(number).toHaveValue('B-6100');
  },
);
