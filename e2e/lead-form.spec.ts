import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { chooseIn, expectAboveKeyboard } from './forms';
import { chooseAction, leadCard } from './lead-cards';
import { sentTo } from './organisation';
import { answer, barriers, button, loseReply, NO_REPLY } from './screen';
import { GRACE } from './session';

test.use({ user: GRACE });
test.beforeEach(({ page }) => page.clock.install());

const form = (page: Page) => page.locator('app-lead-generate');
const box = (page: Page, name: string) => form(page).getByRole('textbox', { name });
const select = (page: Page, field: string) =>
  form(page).locator(`[data-field=${field}] ion-select`);
const close = (page: Page) => form(page).getByRole('button', { name: 'Close' }).click();
const save = (page: Page) => form(page).locator('ion-footer').getByRole('button');

async function choose(page: Page, field: string, name: string): Promise<void> {
  await chooseIn(select(page, field), name);
}

async function saveAndAnswer(page: Page, text: string, name?: string): Promise<void> {
  await save(page).click();
  await answer(page, text, name);
  // Taps on the save button within half a second count as one.
  await page.clock.fastForward(600);
}

test(
  'a lead is captured, past the check and the duplicate question',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto('/lead-management');
    await button(page, /^Add/).click();
    await box(page, 'Name').fill('Pia Lund');
    await saveAndAnswer(page, 'phone number');
    expect(await barriers(page, 'app-lead-generate')).toEqual([]);

    await choose(page, 'PropertyId', 'Harbour One');
    await choose(page, 'CampaignId', 'Launch');
    await choose(page, 'SourceId', 'Portal');
    await choose(page, 'PropertyId', 'Linden Court');
    await expect(select(page, 'CampaignId')).toHaveJSProperty('value', undefined);
    await box(page, 'Mobile').fill('91234567');
    await saveAndAnswer(page, 'has this number already', 'Cancel');
    await saveAndAnswer(page, 'has this number already');

    await expect(page).toHaveURL(/lead-detail\/.+/);
    const lead = { Name: 'Pia Lund', Mobile: '+65 91234567', SourceId: '1', CampaignId: '' };
    expect(await sentTo(control, 'AddLeads')).toMatchObject(
      [false, false, true].map((Duplicate) => ({
        Leads: [{ ...lead, Duplicate, AgentId: expect.stringMatching(/./) }],
      })),
    );
    await page.goBack();
    await expect(leadCard(page, 'pia lund')).toContainText('Linden Court');
  },
);

test(
  'a budget is sent as it was typed, and a date that does not exist is not left out',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await page.goto('/lead-management');
    await button(page, /^Add/).click();
    await box(page, 'Name').fill('Pia Lund');
    await box(page, 'Mobile').fill('98887766');
    await choose(page, 'PropertyId', 'Harbour One');
    await box(page, 'Date of birth').fill('31/02/1990');
    await button(page, 'More details').click();
    await box(page, 'Budget').fill('1,250,000');
    await box(page, 'Budget').hover();
    await page.mouse.wheel(0, 200);

    await saveAndAnswer(page, 'valid date');
    await expect(box(page, 'Date of birth')).toHaveValue('31/02/1990');
    await expect(box(page, 'Date of birth')).toHaveAttribute('aria-invalid', 'true');
    await box(page, 'Date of birth').fill('28/02/1990');
    await save(page).click();
    await expect(page).toHaveURL(/lead-detail\/.+/);
    expect(await sentTo(control, 'AddLeads')).toMatchObject([{ Leads: [{ Budget: 1_250_000 }] }]);
  },
);

test(
  'a copy needs another project, and what was typed survives a failure',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto('/lead-management');
    await chooseAction(leadCard(page, 'nils berg'), 'Duplicate');
    await box(page, 'Address').click();
    await close(page);
    await expect(form(page)).toBeHidden();

    await control.next('ReassignAgentList', { fail: 500 });
    await chooseAction(leadCard(page, 'nils berg'), 'Duplicate');
    await button(page, 'Reload').click();
    await select(page, 'PropertyId').click();
    await expect(page.getByRole('radio', { name: 'Harbour One' })).toBeDisabled();
    await page.getByRole('radio', { name: 'Quay Two' }).click();
    await close(page);
    await answer(page, 'have not been saved', 'Cancel');
    await control.next('AddLeads', { fail: 500 });
    await saveAndAnswer(page, 'error');
    await loseReply(page, 'AddLeads');
    await saveAndAnswer(page, 'error');
    await saveAndAnswer(page, 'it may have worked', 'Cancel');
    expect(await control.log('AddLeads')).toHaveLength(2);

    // As on iOS, where a tap on a button leaves the focus in the box.
    await box(page, 'Address').fill('4 Quay Lane');
    await expectAboveKeyboard(box(page, 'Address'));
    await save(page).dispatchEvent('click');
    await answer(page, 'it may have worked');
    await expect(page).toHaveURL(/lead-detail\/.+/);
    expect((await sentTo(control, 'AddLeads')).at(-1)).toMatchObject({
      Leads: [{ Name: 'Nils Berg', Address1: '4 Quay Lane', Duplicate: true }],
    });
  },
);

test(
  'a correction keeps what the form can’t show as it is stored, and clears a date',
  { tag: '@desktop' },
  async ({ page, control }) => {
    const Id = idOf('lead', 9);
    const texts = { Mobile: '9123 4567 / 9876 5432', Budget: '1.2M' };
    const stored = { ...texts, Wishes: '2,9', BirthDate: '1990-02-28' };
    await control.next('LeadDetail', { times: 9, reply: stored });
    await control.next('ReassignAgentList', { reply: { AgentLists: null } });
    await page.goto(`/lead-management/lead-detail/${Id}`);
    await chooseAction(page.locator('app-lead-header'), 'Edit');
    await expect(select(page, 'AgentId')).toContainText('Ann Lee');
    await expect(select(page, 'PropertyId')).toBeHidden();
    await box(page, 'Name').fill('Wen Hao Lim');
    await box(page, 'Date of birth').fill('');
    for (const name of ['Mobile', 'Budget']) await box(page, name).press('Tab');
    await select(page, 'Wishes').click();
    await page.getByRole('checkbox', { name: 'Large kitchen' }).click();
    await page.keyboard.press('Escape');
    await expect(select(page, 'Wishes')).toContainText('Pool view, Large kitchen');
    await save(page).click();

    await expect(page.getByRole('heading', { name: 'Wen Hao Lim' })).toBeVisible();
    const kept = {
      AgentId: expect.stringMatching(/./),
      SourceId: '5',
      StageId: 'S1',
      Wishes: '2,4,9',
      ...texts,
      BirthDate: null,
    };
    expect(await sentTo(control, 'UpdateLeads')).toMatchObject([{ Leads: [{ Id, ...kept }] }]);
  },
);
