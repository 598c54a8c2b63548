import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { chooseIn, field, press } from './forms';
import { sentTo } from './organisation';
import { answer, barriers, button, emptyReply, leavePage, NO_REPLY } from './screen';
import { ANN } from './session';

const DANA = idOf('lead', 1);
const NILS = idOf('lead', 2);
const YEAR = new Date().getFullYear();

test.use({ user: ANN });

const openLead = (page: Page, id: string) => page.goto(`/lead-management/lead-detail/${id}`);
/** A modal on screen. Until it is there, Back is for the page. */
const modal = (page: Page, title: string) =>
  page.locator('ion-modal:not(.overlay-hidden)', {
    has: page.locator('ion-title', { hasText: title }),
  });
const card = (page: Page, text: string) =>
  page.locator('section > app-nv-task.nv-list-item', { hasText: text }).first();

async function add(page: Page, kind: 'Task' | 'Note'): Promise<Locator> {
  await press(page.locator('app-lead-detail'), 'Add');
  await press(page.locator('app-add-menu'), kind);
  return modal(page, `Add ${kind}`);
}

async function chooseInMenu(page: Page, owner: Locator, entry: string): Promise<void> {
  await press(owner, 'More');
  await press(page.locator('ion-popover'), entry);
}

for (const timezoneId of ['America/Los_Angeles', 'Pacific/Auckland']) {
  test.describe(timezoneId, () => {
    test.use({ timezoneId });

    test(
      'day and times of a task read back unchanged',
      { tag: '@phone' },
      async ({ page, control }) => {
        await openLead(page, NILS);
        // The first hours of a year still belong to the last one further west.
        const year = (await page.evaluate(() => new Date().getFullYear())) + 1;
        const form = await add(page, 'Task');
        await press(form, 'Appointment');
        await field(form, 'Title').fill('Evening viewing');
        await field(form, 'Date').fill(`15/03/${year}`);
        await field(form, 'Start time').fill('12:10 AM');
        await field(form, 'End time').focus();
        await expect(field(form, 'End time')).toHaveValue('01:10 AM');
        await field(form, 'End time').fill('11:40 PM');
        // As on iOS, where a tap on a button leaves the focus in the field.
        await form.getByRole('button', { name: 'Save details' }).dispatchEvent('click');

        await press(card(page, 'Evening viewing'), 'Bookmarked');
        await chooseInMenu(page, card(page, 'Evening viewing'), 'Edit');
        const edit = modal(page, 'Edit task');
        await expect(field(edit, 'Date')).toHaveValue(`15/03/${year}`);
        for (const name of ['Date', 'Start time', 'Title']) await field(edit, name).focus();
        await expect(field(edit, 'End time')).toHaveValue('11:40 PM');
        await press(edit, 'Save details');
        await expect(edit).toBeHidden();

        const sent = { Type: 11, Date: `15 Mar ${year}`, StartTime: '00:10', EndTime: '23:40' };
        expect(await sentTo(control, 'AddTask')).toMatchObject([sent]);
        expect(await sentTo(control, 'UpdateTask')).toMatchObject([{ ...sent, Bookmarked: true }]);
      },
    );
  });
}

test('the time wheel gives the time at which it stands', { tag: '@phone' }, async ({ page }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await openLead(page, NILS);
  const form = await add(page, 'Task');
  await field(form, 'Time').fill('11:53 PM');
  // As on iOS, where a tap on the icon leaves the focus in the field.
  await form.getByRole('button', { name: 'Time' }).dispatchEvent('click');
  const wheel = page.locator('ion-datetime');
  await expect(wheel.getByRole('button', { name: 'OK' })).toBeInViewport({ ratio: 1 });
  await wheel.getByText('10', { exact: true }).click();
  await press(wheel, 'OK');
  await expect(field(form, 'Time')).toHaveValue('10:45 PM');
});

test(
  'a new task survives a missing value, a failed request and a warning',
  { tag: '@desktop' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await openLead(page, NILS);
    // Suggestions that don't come must not lock the user in.
    await control.next('GetSuggestedTask', { pending: true });
    const form = await add(page, 'Task');
    await expect.poll(() => control.log('GetSuggestedTask')).toHaveLength(1);
    await expect(form).toBeVisible();
    await page.goBack();
    await expect(form).toBeHidden();
    await control.release('GetSuggestedTask');

    await add(page, 'Task');
    await press(form, 'Save details');
    await answer(page, 'Please fill in all required fields.');
    await expect(field(form, 'Date')).toHaveAttribute('aria-invalid', 'true');
    expect(await barriers(page, 'ion-modal')).toEqual([]);

    const CustomMessage = { Body: 'You have 3 calls on this day' };
    await control.next('ExistingTasks', { reply: { Code: '0', CustomMessage } });
    await field(form, 'Date').fill(`07/01/${YEAR + 1}`);
    await field(form, 'Title').focus();
    await expect(form).toContainText(CustomMessage.Body);
    await press(form, 'Add this task');
    await expect(form).not.toContainText(CustomMessage.Body);
    await expect(field(form, 'Title')).toHaveValue('First call');
    await page.keyboard.press('Escape');
    await answer(page, 'Close anyway?', 'Cancel');
    await control.next('AddTask', { fail: 503 });
    await press(form, 'Save details');
    await answer(page, 'There was an error');

    const warning = { Code: '103', CustomMessages: [{ Title: 'A busy hour' }] };
    await control.next('AddTask', { pending: true, reply: { Code: '1', Error: warning } });
    await press(form, 'Save details');
    await page.keyboard.press('Escape');
    await expect.poll(() => sentTo(control, 'AddTask')).toHaveLength(2);
    await control.release('AddTask');
    await answer(page, 'A busy hour');
    await expect(card(page, 'First call')).toBeVisible();
    const [, warned, accepted] = await sentTo(control, 'AddTask');
    expect(warned).toMatchObject({
      Duplicate: false,
      StartTime: expect.stringMatching(/^\d\d:\d\d$/),
    });
    expect(accepted).toEqual({ ...warned, Duplicate: true });
  },
);

test.describe('with animations', () => {
  test.use({ still: false });

  test(
    'the detail comes back after an edit, a completion and a reopening, until the task is deleted',
    { tag: '@phone' },
    async ({ page, control }) => {
      await openLead(page, DANA);
      await press(card(page, 'Call about the loan'), 'Call about the loan');
      const detail = modal(page, 'Task details');
      await expect(detail.locator('app-nv-audio').first()).toContainText('Outbound');

      await press(detail, 'Edit');
      const edit = modal(page, 'Edit task');
      await field(edit, 'Title').fill('Call the bank');
      await edit.getByRole('button', { name: 'Save details' }).dblclick({ delay: 100 });
      await expect(detail.getByRole('heading', { name: 'Call the bank' })).toBeVisible();
      expect(await control.log('UpdateTask')).toHaveLength(1);

      const tick = detail.getByRole('checkbox', { name: 'Mark as done' });
      await tick.click();
      const completion = modal(page, 'How did it go?');
      const selects = completion.locator('ion-select');
      await chooseIn(selects.first(), 'Others');
      await field(completion, 'Others').fill('The loan was refused');
      await page.goBack();
      await answer(page, 'Close anyway?', 'Cancel');
      await completion.getByRole('checkbox', { name: 'Move the lead' }).click();
      await chooseIn(selects.nth(1), 'lost');
      await press(completion, 'Save');
      await answer(page, 'Please fill in all required fields.');
      await chooseIn(selects.nth(1), 'offer');
      await press(completion, 'Save');
      await expect(tick).toBeChecked();
      await expect(detail).toContainText('The loan was refused');

      await tick.click();
      await answer(page, 'Mark this task as not done?');
      await expect(tick).not.toBeChecked();
      // Not the stage that the card had when all this began.
      expect(await sentTo(control, 'MarkTaskAsPending')).toMatchObject([
        { StageStatusDetails: { StageId: 'S5' } },
      ]);

      await chooseInMenu(page, detail, 'Delete');
      await answer(page, 'Delete this task?', 'Delete');
      await expect(detail).toBeHidden();
      await expect(card(page, 'Call the bank')).toBeHidden();
    },
  );
});

test(
  'the detail waits behind an e-mail, and offers nothing without its task',
  { tag: '@desktop' },
  async ({ page, control }) => {
    await openLead(page, DANA);
    await press(card(page, 'Mail the price list'), 'Mail the price list');
    const detail = modal(page, 'Task details');
    await expect(detail).toContainText('Activities');
    expect(await barriers(page, 'ion-modal')).toEqual([]);
    await press(detail, 'E-mail now');
    await expect(page).toHaveURL(/\/email$/);
    await expect(detail).toBeHidden();
    await leavePage(page);
    await detail.locator('app-task-activities').getByRole('button').first().click();
    await expect(page).toHaveURL(/view-email$/);

    await control.next('TaskDetails', { reply: { Tasks: null } });
    await leavePage(page);
    await expect(detail).toContainText('The task could not be loaded.');
    await expect(detail.locator('button')).toHaveCount(1);
    await page.goBack();
    await expect(detail).toBeHidden();
    await expect(page).toHaveURL(new RegExp(DANA));
    expect(await control.log('AddTask')).toEqual([]);
  },
);

test(
  'a note is written, read at length, bookmarked and deleted',
  { tag: '@phone' },
  async ({ page, control }) => {
    await openLead(page, NILS);
    const form = await add(page, 'Note');
    await field(form, 'Remarks').fill('   ');
    await press(form, 'Save');
    await answer(page, 'Please fill in all required fields.');
    const start = `<b>ห้อง</b>${'ก'.repeat(126)}`;
    await field(form, 'Remarks').fill(` ${start}<script>alert(1)</script>จบ `);
    await press(form, 'Close');
    await answer(page, 'Close anyway?', 'Cancel');
    await press(form, 'Save');

    const note = card(page, 'ห้อง');
    await expect(note.locator('.nv-markup')).toHaveText(`ห้อง${'ก'.repeat(126)}...`);
    await press(note, 'Read more');
    await expect(note).toContainText('จบ');
    await expect(note.locator('script')).toHaveCount(0);

    await control.next('AddBookmark', { reply: { Code: '1', Message: 'Too many bookmarks.' } });
    await press(note, 'Bookmarked');
    await expect(page.getByText('Too many bookmarks.')).toBeVisible();
    await expect(note.getByRole('button', { name: 'Bookmarked', pressed: false })).toBeVisible();
    await emptyReply(page, 'AddBookmark');
    await press(note, 'Bookmarked');
    await expect(note.getByRole('button', { name: 'Bookmarked', pressed: true })).toBeVisible();

    await chooseInMenu(page, note, 'Delete');
    await answer(page, 'Delete this note?', 'Delete');
    await expect(note).toBeHidden();
  },
);

test(
  'links in a note or template open beside the app',
  { tag: '@phone' },
  async ({ page, control }) => {
    const link = '<a href="/media/badge/1.svg?t=A">Price list</a>';
    await openLead(page, DANA);
    const form = await add(page, 'Note');
    // In its last line, with "Read less" right below.
    await field(form, 'Remarks').fill(`<p>${'Dana asked again. '.repeat(9)}</p><p>${link}</p>`);
    await press(form, 'Save');
    const note = card(page, 'Dana asked again.');
    await press(note, 'Read more');
    await Promise.all([page.waitForEvent('popup'), note.getByRole('link').click()]);

    const WhatsAppTemplates = [{ TemplateName: 'Prices', TemplateBody: link }];
    await control.next('GetWhatsappTemplates', { reply: { WhatsAppTemplates } });
    await press(page.locator('app-lead-header'), 'WhatsApp');
    await button(page, 'Select template').click();
    const template = page.locator('article', { hasText: 'Prices' });
    await Promise.all([page.waitForEvent('popup'), template.getByRole('link').click()]);
    await expect(template).toBeVisible();
  },
);

test(
  'a template opens WhatsApp as plain text, and remarks come page by page',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.addInitScript(() => {
      window.open = (address) => ((document.body.dataset['opened'] = String(address)), window);
    });
    await openLead(page, DANA);
    await press(page.locator('app-lead-header'), 'WhatsApp');
    await button(page, 'Select template').click();
    await press(page.locator('article', { hasText: 'Questions & answers' }), 'Select');
    const text = encodeURIComponent('Hi Dana,\nour Q&A on loans < 80 % is ready.');
    await expect
      .poll(() => page.locator('body').getAttribute('data-opened'))
      .toContain(`phone=6581234567&text=${text}`);
    expect(await sentTo(control, 'AddTask')).toMatchObject([{ Type: 12, Taskaction: 1 }]);

    await button(page, 'All remarks').click();
    const list = modal(page, 'All remarks');
    await expect(async () => {
      await list.locator('app-more-cards').scrollIntoViewIfNeeded();
      await expect(list.locator('li')).toHaveCount(30, { timeout: 500 });
    }).toPass();
    const pages = (await sentTo(control, 'TaskListForLead')).flatMap(
      ({ PageIndex }) => PageIndex ?? [],
    );
    expect(pages).toEqual([1, 2, 3]);
  },
);
