import { devices, type Locator, type Page } from '@playwright/test';
import { isoDay, moment } from '../demo/records/calendar';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { box, choose, group, pickLead, pickUnit } from './forms';
import { colleague, joined } from './live';
import { sentTo } from './organisation';
import { answer, button } from './screen';
import { ANN, BEN } from './session';
import { swipe } from './touch';
import { chooseFromMenu } from './units';

test.use({ user: BEN, still: false });

const VISITOR = 'Ida Moss';
const UNIT = '#20-01';

/** Touches a button once no loader covers it: under one, the page would be scrolled in search of a free place. */
async function touch(owner: Locator | Page, name: string | RegExp): Promise<void> {
  const target = owner.getByRole('button', { name, exact: true });
  await target.waitFor();
  await expect(target.page().locator('.custom-loading')).toBeHidden();
  await target.tap();
}
const modal = (page: Page) => page.locator('ion-modal.show-modal');
const onStackPlan = (page: Page) => button(page, new RegExp(`^${UNIT},`));

async function addToLead(page: Page, what: string): Promise<void> {
  await touch(page, 'Add');
  await touch(page.locator('app-add-menu'), what);
}

/** Waits for the document in the viewer, and closes that. */
async function readDocument(page: Page): Promise<void> {
  const viewer = page.locator('ion-modal.modal-full-screen');
  await expect(viewer.locator('canvas').first()).toBeVisible();
  await touch(viewer, /close/i);
  await expect(viewer).toHaveCount(0);
}

/** Waits until two things are on screen, and expects that they don't overlap. */
async function expectClear(one: Locator, other: Locator): Promise<void> {
  await Promise.all([one.waitFor(), other.waitFor()]);
  const overlap = async () => {
    const [a, b] = [(await one.boundingBox())!, (await other.boundingBox())!];
    return (
      a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height
    );
  };
  await expect.poll(overlap).toBe(false);
}

/** The units sold this week as a manager finds them: all on her dashboard, and Ben's in Harbour One. */
async function unitsSold(page: Page): Promise<{ all: number; bens: number }> {
  const [home, project] = [page.locator('app-home'), page.locator('app-sales-project')];
  await page.getByRole('link', { name: 'Dashboard' }).click();
  await home.getByRole('button', { name: 'Sales', exact: true }).click();
  const all = await home.locator('app-nv-summary strong').nth(1).innerText();
  await home.locator('app-project-ranking').getByRole('button', { name: 'Harbour One' }).click();
  await project.getByRole('button', { name: 'Sales volume' }).click();
  const bens = project.getByRole('listitem').filter({ hasText: 'Ben Tan' }).locator('b');
  await expect(bens).toContainText('unit');
  return { all: Number(all), bens: parseInt(await bens.innerText()) };
}

test(
  'a visitor of the morning has bought a home by the evening',
  { tag: '@phone' },
  async ({ page: ben, browser, control }) => {
    test.slow();
    const ann = await colleague(ben, browser, control, ANN, devices['Desktop Chrome']);
    await ann.goto('/project-list');
    const morning = await unitsSold(ann);
    await Promise.all([
      joined(ann),
      ann.goto(`/project/${idOf('project', 1)}/stack-plan/${idOf('plan', 101)}`),
    ]);
    await expect(onStackPlan(ann)).toContainText('Available');

    await test.step('a visitor signs in, and becomes Ben’s lead', async () => {
      await ben.goto('/project-list');
      await ben.locator('app-featured-projects').getByText('Harbour One').tap();
      await touch(ben, 'Visitor sign-in');
      const form = ben.locator('app-e-signin-form');
      await box(form, 'Name').fill(VISITOR);
      await box(form, 'Mobile').fill('98880001');
      await touch(form, 'Submit');
      await expect(box(form, 'Name')).toHaveValue('');
      await touch(form, /close/i);
      await touch(ben.locator('app-project-detail'), 'Back');
      await touch(ben, 'menu');
      await ben.getByRole('link', { name: 'Enquiries' }).tap();
      await touch(ben, VISITOR);
      await expect(ben.locator('app-lead-detail')).toContainText('Assigned to you');
    });

    await test.step('he notes a call and records an interest', async () => {
      await addToLead(ben, 'Task');
      await box(modal(ben), 'Title').fill('Asked about a studio');
      await box(modal(ben), 'Date').fill(isoDay(moment(-1)).split('-').reverse().join('/'));
      await box(modal(ben), 'Time').fill('09:30 AM');
      await modal(ben).getByRole('checkbox', { name: 'Mark as done' }).tap();
      await touch(modal(ben), 'Save details');
      await expect(ben.getByRole('heading', { name: 'Completed (1)' })).toBeAttached();

      await addToLead(ben, 'Unit interest');
      const form = ben.locator('app-unit-interest-form');
      await choose(form.locator('[data-field=Purpose]'), 'To let');
      await pickUnit(group(form, '1st Priority'), UNIT);
      await touch(form, 'Save');
      const view = ben.locator('app-unit-interest-view');
      await expect(view.locator('dd')).toContainText([VISITOR, UNIT]);
      await touch(view, 'Back');
      await expect(button(ben, /^Units ?\(1\)/)).toBeVisible();
      await expect(ben.locator('app-lead-detail')).toContainText('Last contact');
    });

    await test.step('he shows the site plan and works out the instalment', async () => {
      await touch(ben, 'View project');
      await touch(ben.locator('app-quick-links'), 'Site and stack plans');
      await button(ben, 'Ground').first().tap();
      await expectClear(button(ben, 'Unit status'), button(ben, /^Leads$/));
      await touch(ben, 'Unit status');
      await expect(ben.getByRole('listitem').filter({ hasText: 'On hold' })).toBeInViewport();
      await touch(ben.locator('app-site-plan'), 'Back');
      await touch(ben, 'Tower A');
      await onStackPlan(ben).tap();
      await touch(ben, 'Calculator');
      await expect(ben.locator('app-loan-result')).toContainText('$2,604.10');
      await touch(ben.locator('app-calculator'), /close/i);
    });

    await test.step('he holds the unit and books it with a signed document', async () => {
      await touch(ben, 'Hold unit');
      const toast = ben.locator('ion-toast', { hasText: 'on hold' }).locator('.toast-wrapper');
      await expectClear(toast, button(ben, 'Sell / Reserve'));
      await expect(onStackPlan(ann)).toContainText('On hold');

      await touch(ben, 'Sell / Reserve');
      const form = ben.locator('app-booking-detail');
      await pickLead(form, VISITOR);
      await expect(box(form, 'Mobile')).toHaveValue('98880001');
      await touch(form, 'Reserve');
      await expect(onStackPlan(ann)).toContainText('Reserved');

      await touch(ben, 'View booking');
      const option = group(ben.locator('app-booking-detail-view'), 'Option to purchase');
      await touch(option, 'Generate');
      await readDocument(ben);
      await chooseFromMenu(option, 'Sign document');
      const pad = ben.getByRole('img', { name: 'Sign here' });
      await pad.tap({ trial: true }); // waits for the end of the modal's animation
      await swipe(ben, pad, { x: 120, y: -60 });
      // Not a tap, which the browser may swallow this soon after a quick stroke.
      await button(ben, /^Done$/).click();
      await readDocument(ben);
      expect((await sentTo(control, 'GenerateBookingDoc')).at(-1)).toMatchObject({
        Signature: { Signatory1: expect.stringMatching(/^data:image\/png/) },
      });
      await touch(ben, 'Request sale');
      await expect(ben.getByText('The sale waits for approval.')).toBeVisible();
    });

    await test.step('Ann approves the sale, and finds it in the figures', async () => {
      await ann.getByRole('link', { name: 'Approvals' }).click();
      const request = ann.getByRole('article', { name: UNIT });
      await expect(request).toContainText(/Ida Moss.*\$773,227\.50.*Ben Tan/s);
      await request.getByRole('button', { name: 'Approve' }).click();
      await answer(ann, 'Approve this request?');
      await expect(request).toHaveCount(0);
      expect(await unitsSold(ann)).toEqual({ all: morning.all + 1, bens: morning.bens + 1 });
    });

    await ann.context().close();
  },
);
