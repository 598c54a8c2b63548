import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { choose, chooseIn, field, press, tap } from './forms';
import { chooseAction, leadCards, pick, submitAction } from './lead-cards';
import { colleague } from './live';
import { lastSent } from './organisation';
import { alertOf, answer, button, modal } from './screen';
import { ANN, GRACE } from './session';
import { chooseFromMenu, unitPage } from './units';

// Grace changes things while Ann's pages are open. Both of their changes must last.

test.use({ user: ANN });

const DANA = idOf('lead', 1);
const NILS = idOf('lead', 2);
const MIA = idOf('lead', 3);
const YEAR = new Date().getFullYear();

const openLead = (page: Page, id: string) => page.goto(`/lead-management/lead-detail/${id}`);
const header = (page: Page) => page.locator('app-lead-header');
const close = (page: Page) => tap(modal(page), 'Close');
const task = (page: Page, title: string) =>
  page.locator('section > app-nv-task', { hasText: title }).first();

async function move(page: Page, stage: string): Promise<void> {
  await chooseAction(header(page), 'Move');
  await pick(page, 'Pipeline stage', stage);
  await submitAction(page, 'Move');
  await expect(header(page)).toContainText(stage, { ignoreCase: true });
}

async function reassign(page: Page, agent: string): Promise<void> {
  await chooseAction(header(page), 'Reassign');
  await button(page, 'Sales representative').click();
  await press(modal(page), new RegExp(agent));
  await submitAction(page, 'Reassign');
  await expect(header(page)).toContainText(agent);
}

test(
  'a look at the dialogs of a lead undoes nothing',
  { tag: '@phone' },
  async ({ page: ann, browser, control }) => {
    const grace = await colleague(ann, browser, control, GRACE);
    await Promise.all([openLead(ann, MIA), openLead(grace, MIA)]);
    await expect(header(ann)).toContainText('new');
    await move(grace, 'Viewing');
    await reassign(grace, 'Cara Lim');

    await button(ann, 'new').click();
    await expect(field(modal(ann), 'Pipeline stage')).toHaveValue('Viewing');
    await close(ann);
    await expect(header(ann)).toContainText('viewing');
    await chooseAction(header(ann), 'Reassign');
    await close(ann);

    await grace.reload();
    await expect(header(grace)).toContainText(/viewing.*Cara Lim/s);
    await grace.context().close();
  },
);

test(
  'the list of leads is whole at its end, whatever a colleague has moved',
  { tag: '@phone' },
  async ({ page: ann, browser, control }) => {
    const showNew = async (page: Page) => {
      await page.goto('/lead-management');
      await page.locator('app-nv-quick-filter').getByRole('button', { name: 'New' }).click();
      await expect(leadCards(page)).toHaveCount(10);
    };
    const readToEnd = async (page: Page) => {
      await expect(async () => {
        await leadCards(page).last().scrollIntoViewIfNeeded();
        const total = await page.getByRole('heading', { name: /^New \(/ }).textContent();
        expect(`New (${await leadCards(page).count()})`).toBe(total);
      }).toPass();
      return leadCards(page).locator('.name').allTextContents();
    };
    const grace = await colleague(ann, browser, control, GRACE);
    await showNew(ann);
    await showNew(grace);
    const menu = grace.locator('app-lead-management ion-header');
    await chooseAction(menu, 'Select several');
    await expect(grace.getByText('0 selected')).toBeVisible();
    for (const name of ['nils berg', 'mia chua', 'uma rao'])
      await leadCards(grace).filter({ hasText: name }).click();
    await chooseAction(menu, 'Move to another stage');
    await pick(grace, 'Pipeline stage', 'Viewing');
    await submitAction(grace, 'Move');
    await expect(grace.getByText('selected')).toBeHidden();
    await grace.context().close();

    const read = await readToEnd(ann);
    await showNew(ann);
    expect(read).toEqual(await readToEnd(ann));
  },
);

test(
  'a lead that a colleague has deleted is named once',
  { tag: '@phone' },
  async ({ page: ann, browser, control }) => {
    const grace = await colleague(ann, browser, control, GRACE);
    await Promise.all([openLead(ann, NILS), openLead(grace, NILS)]);
    await expect(header(ann)).toContainText('new');
    await chooseAction(header(grace), 'Delete');
    await answer(grace, 'Nils Berg', 'Delete');
    await expect(grace).toHaveURL('/lead-management');
    await control.clearLog();

    await chooseAction(header(ann), 'Move');
    await expect(ann.getByText('Nils Berg: This lead no longer exists.')).toBeVisible();
    await expect(ann.locator('app-lead-detail')).toContainText('This lead no longer exists.');
    expect(await control.log('LeadDetail')).toHaveLength(1);
    await grace.context().close();
  },
);

test(
  'a corrected e-mail address brings back neither agent nor stage',
  { tag: '@desktop' },
  async ({ page: ann, browser, control }) => {
    const form = ann.locator('app-lead-generate');
    const grace = await colleague(ann, browser, control, GRACE);
    await Promise.all([openLead(ann, MIA), openLead(grace, MIA)]);
    await expect(header(ann)).toContainText('new');
    await reassign(grace, 'Cara Lim');
    await chooseAction(header(ann), 'Edit');
    await expect(form.locator('[data-field=AgentId]')).toContainText('Cara Lim');
    await field(form, 'E-mail').fill('mia@new.test');

    await move(grace, 'Viewing');
    await reassign(grace, 'Ben Tan');
    await form.locator('ion-footer').getByRole('button').click();

    await expect(header(ann)).toContainText(/viewing.*Ben Tan/s);
    expect(await lastSent(control, 'UpdateLeads')).toMatchObject({
      Leads: [{ Email: 'mia@new.test' }],
    });
    await grace.context().close();
  },
);

test(
  'a completion and an edit use the present task',
  { tag: '@phone' },
  async ({ page: ann, browser, control }) => {
    const grace = await colleague(ann, browser, control, GRACE);
    await Promise.all([openLead(ann, DANA), openLead(grace, DANA)]);
    await expect(task(ann, 'Mail the price list')).toBeVisible();
    await move(grace, 'Offer');
    await chooseAction(task(grace, 'Mail the price list'), 'Edit');
    await field(modal(grace), 'Title').fill('Mail the brochure');
    await press(modal(grace), 'Save details');
    await expect(task(grace, 'Mail the brochure')).toBeVisible();

    await chooseAction(task(ann, 'Mail the price list'), 'Edit');
    await expect(field(modal(ann), 'Title')).toHaveValue('Mail the brochure');
    await tap(modal(ann), 'Add remarks');
    await choose(modal(ann), 'Others');
    await press(modal(ann), 'Save details');
    await expect(task(ann, 'Mail the brochure')).toBeVisible();
    await task(ann, 'Call about the loan').getByRole('checkbox').click();
    await press(modal(ann), 'Save');

    await expect(task(ann, 'Call about the loan').getByRole('checkbox')).toBeChecked();
    await expect(header(ann)).toContainText('offer');
    await grace.context().close();
  },
);

test(
  'a form of a task changes only what was entered in it',
  { tag: '@phone' },
  async ({ page: ann, browser, control }) => {
    const grace = await colleague(ann, browser, control, GRACE);
    await Promise.all([openLead(ann, DANA), openLead(grace, DANA)]);
    await chooseAction(task(ann, 'Mail the price list'), 'Edit');
    await field(modal(ann), 'Title').fill('Mail the leaflet');
    await task(grace, 'Mail the price list').getByRole('checkbox').click();
    await press(modal(grace), 'Save');
    await expect(task(grace, 'Mail the price list').getByRole('checkbox')).toBeChecked();
    await press(modal(ann), 'Save details');
    await expect(task(ann, 'Mail the leaflet').getByRole('checkbox')).toBeChecked();

    await task(ann, 'Call about the loan').getByRole('checkbox').click();
    await expect(modal(ann)).toContainText('Remarks');
    await move(grace, 'Offer');
    await press(modal(ann), 'Save');
    await expect(task(ann, 'Call about the loan').getByRole('checkbox')).toBeChecked();
    await expect(header(ann)).toContainText('offer');
    await grace.context().close();
  },
);

test(
  'a move that no longer fits what its dialog shows is not made',
  { tag: '@phone' },
  async ({ page: ann, browser, control }) => {
    const grace = await colleague(ann, browser, control, GRACE);
    await Promise.all([openLead(ann, MIA), openLead(grace, MIA)]);
    await chooseAction(header(ann), 'Move');
    await expect(field(modal(ann), 'Pipeline stage')).toHaveValue('New');
    await move(grace, 'Viewing');

    await submitAction(ann, 'Move');
    await answer(ann, 'This has changed in the meantime');
    await expect(field(modal(ann), 'Pipeline stage')).toHaveValue('Viewing');
    await submitAction(ann, 'Move');
    await expect(header(ann)).toContainText('negotiation');
    await grace.context().close();
  },
);

test(
  'when two people change one appointment, the second is asked',
  { tag: '@desktop' },
  async ({ page: ann, browser, control }) => {
    const grace = await colleague(ann, browser, control, GRACE);
    await openLead(ann, MIA);
    await press(ann.locator('app-lead-detail'), 'Add');
    await press(ann.locator('app-add-menu'), 'Task');
    await press(modal(ann), 'Appointment');
    await field(modal(ann), 'Title').fill('Garden');
    await field(modal(ann), 'Date').fill(`15/03/${YEAR + 1}`);
    await field(modal(ann), 'Start time').fill('10:00 AM');
    await press(modal(ann), 'Save details');
    await openLead(grace, MIA);

    await chooseAction(task(ann, 'Garden'), 'Edit');
    await field(modal(ann), 'Title').fill('Garden and pool');
    await field(modal(ann), 'End time').fill('11:30 AM');
    await chooseAction(task(grace, 'Garden'), 'Edit');
    await field(modal(grace), 'Date').fill(`16/03/${YEAR + 1}`);
    await field(modal(grace), 'Start time').fill('04:00 PM');
    await press(modal(grace), 'Save details');
    await expect(task(grace, `16 Mar ${YEAR + 1}`)).toBeVisible();

    await press(modal(ann), 'Save details');
    const versions = [
      `16 Mar ${YEAR + 1}, 4:00 PM – 5:00 PM`,
      `15 Mar ${YEAR + 1}, 10:00 AM – 11:30 AM`,
    ];
    await expect(alertOf(ann)).toContainText(`Theirs: ${versions[0]}`);
    await answer(ann, `Mine: ${versions[1]}`, 'Theirs');
    await expect(task(ann, 'Garden and pool')).toContainText(`16 Mar ${YEAR + 1}`);

    // What a colleague has deleted goes from the page with the first refusal.
    await chooseAction(task(grace, 'Garden'), 'Delete');
    await answer(grace, 'Delete this task?', 'Delete');
    await expect(task(grace, 'Garden')).toBeHidden();
    await chooseAction(task(ann, 'Garden'), 'Delete');
    await answer(ann, 'Delete this task?', 'Delete');
    await expect(task(ann, 'Garden')).toBeHidden();
    await grace.context().close();
  },
);

test(
  'who completes a task after a colleague chooses between their remarks',
  { tag: '@phone' },
  async ({ page: ann, browser, control }) => {
    const grace = await colleague(ann, browser, control, GRACE);
    const remarks = { 'The bank has said yes': grace, 'Wants a discount': ann };
    for (const [remark, page] of Object.entries(remarks)) {
      await openLead(page, DANA);
      await task(page, 'Call about the loan').getByRole('checkbox').click();
      await choose(modal(page), 'Others');
      await field(modal(page), 'Others').fill(remark);
    }
    await press(modal(grace), 'Save');
    await expect(grace.locator('ion-modal')).toHaveCount(0);
    await press(modal(ann), 'Save');
    await answer(ann, 'Theirs: The bank has said yes', 'Mine');
    await expect(task(ann, 'Wants a discount')).toBeVisible();
    await grace.context().close();
  },
);

test(
  'the reason for losing a lead isn’t saved when a colleague’s stage is kept',
  { tag: '@phone' },
  async ({ page: ann, browser, control }) => {
    const grace = await colleague(ann, browser, control, GRACE);
    await Promise.all([openLead(ann, DANA), openLead(grace, DANA)]);
    await task(ann, 'Call about the loan').getByRole('checkbox').click();
    await modal(ann).getByRole('checkbox', { name: 'Move the lead' }).click();
    await chooseIn(modal(ann).locator('ion-select').nth(1), 'lost');
    await chooseIn(modal(ann).locator('ion-select').nth(2), 'Price');
    await move(grace, 'Offer');
    await press(modal(ann), 'Save');
    await answer(ann, /Theirs: Offer\s*Mine: Lost/i, 'Theirs');
    await expect(ann.locator('ion-modal')).toHaveCount(0);
    expect(await lastSent(control, 'MarkTaskComplete')).toMatchObject({
      StageStatusDetails: { StageId: 'S5', Remarks: null },
    });
    await grace.context().close();
  },
);

test(
  'the editor of a remark on a unit starts with the present one',
  { tag: '@phone' },
  async ({ page: ann, browser, control }) => {
    const unitHeader = (page: Page) => page.locator('app-unit-details ion-header');
    const grace = await colleague(ann, browser, control, GRACE);
    await control.socket({ refuse: true });
    await Promise.all([ann.goto(unitPage('#08-01')), grace.goto(unitPage('#08-01'))]);
    await ann.locator('app-price-card').waitFor();
    await chooseFromMenu(unitHeader(grace), 'Add remarks');
    await field(modal(grace), 'Remarks').fill('Keys at the desk');
    await press(modal(grace), 'Save');
    await expect(grace.locator('app-information-tab')).toContainText('Keys at the desk');

    await chooseFromMenu(unitHeader(ann), 'Add remarks');
    await expect(field(modal(ann), 'Remarks')).toHaveValue('Keys at the desk');
    await grace.context().close();
  },
);
