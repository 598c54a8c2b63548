import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { box } from './forms';
import { Phone } from './phone';
import { alertOf, answer, button, dealtWith, isWide, leavePage } from './screen';
import { ANN } from './session';
import { unitPage } from './units';

test.use({ user: ANN });

interface Form {
  name: string;
  element: string;
  open: (page: Page) => Promise<void>;
  /** The label of a text box. */
  box: string;
  question: string;
  /** A tapped push message closes it, too. */
  isModal?: boolean;
}

const CLOSE_ANYWAY = 'Close anyway?';
const leadPage = (number: number) => `/lead-management/lead-detail/${idOf('lead', number)}`;

async function writeToNils(page: Page): Promise<void> {
  await page.goto(leadPage(2));
  await page.locator('app-lead-header').getByRole('button', { name: 'E-mail' }).click();
}

const forms: Form[] = [
  {
    name: 'booking form',
    element: 'app-booking-detail',
    open: async (page) => {
      await page.goto(unitPage('#06-02')); // Ann holds it
      await button(page, 'Sell / Reserve').click();
    },
    box: 'Name',
    question: 'Close the booking form?',
    isModal: true,
  },
  {
    name: 'ballot',
    element: 'app-ballot-form',
    open: async (page) => {
      await page.goto(`/project/${idOf('project', 6)}/ballots`);
      await button(page, 'Add ballot').click();
    },
    box: 'Ballot number',
    question: CLOSE_ANYWAY,
  },
  {
    name: 'visitor form',
    element: 'app-e-signin-form',
    open: async (page) => {
      await page.goto(`/project-detail/${idOf('project', 1)}`);
      await page.locator('app-quick-links').getByRole('button', { name: 'Visitor' }).click();
    },
    box: 'Name',
    question: CLOSE_ANYWAY,
  },
  {
    name: 'lead',
    element: 'app-lead-generate',
    open: async (page) => {
      await page.goto('/lead-management');
      await button(page, /^Add/).click();
    },
    box: 'Name',
    question: CLOSE_ANYWAY,
  },
  {
    name: 'unit interest',
    element: 'app-unit-interest-form',
    open: async (page) => {
      await page.goto(unitPage('#08-03'));
      await button(page, 'Unit interest (0)').click();
      await button(page, 'Add unit interest').first().click();
    },
    box: 'Name',
    question: CLOSE_ANYWAY,
  },
  {
    name: 'scheduled report',
    element: 'app-schedule-report-details',
    open: async (page) => {
      await page.goto('/schedule-reports');
      await button(page, 'Schedule report').click();
    },
    box: 'Report name',
    question: CLOSE_ANYWAY,
  },
  {
    name: 'e-mail',
    element: 'app-email',
    open: writeToNils,
    box: 'Message',
    question: CLOSE_ANYWAY,
  },
];

const back = (page: Page) => page.evaluate(() => history.back());
const cross = (form: Locator) => form.getByRole('button', { name: /^(close|back)$/i }).first();

/** Taps a push message about a lead. */
const openLead = (phone: Phone, number: number) =>
  phone.tell('FirebaseMessaging', 'notificationActionPerformed', {
    notification: {
      data: { DeepLink: 'LEAD_DETAIL', DeepLinkParam: `{'LeadId':'${idOf('lead', number)}'}` },
    },
  });
/** Under a modal only the keyboard reaches the side bar. */
const openSettings = (page: Page) =>
  page.locator('#desktopMenu a[href*=settings]').dispatchEvent('click');

for (const { name, element, open, box: label, question, isModal } of forms)
  test(`${name}: leaving it in any way asks first, or keeps what was typed`, async ({
    page,
    control,
  }) => {
    const phone = await Phone.around(page, 'android');
    await open(page);
    const form = page.locator(element);
    const typed = box(form, label);
    await typed.fill('Ida Moss');

    const ways = [
      () => cross(form).click(),
      () => back(page),
      () => phone.pressBack(),
      () => openSettings(page),
    ];
    for (const leave of isWide(page) ? ways : ways.slice(0, -1)) {
      await leave();
      await answer(page, question, 'Cancel');
      await expect(typed).toHaveValue('Ida Moss');
    }

    await openLead(phone, 1);
    if (isModal) {
      await answer(page, question);
      await expect(page).toHaveURL(leadPage(1));
      expect(await control.log('unitstatusupdate')).toHaveLength(1);
    } else {
      // The page stays beneath the next.
      await expect(page).toHaveURL(leadPage(1));
      await leavePage(page);
      await expect(typed).toBeVisible();
      await expect(typed).toHaveValue('Ida Moss');
      await back(page);
      await answer(page, question);
    }
    await expect(form).toHaveCount(0);
    await expect(alertOf(page)).toHaveCount(0);
  });

test('a form asks nothing when the user only looked at it', async ({ page }) => {
  for (const { element, open } of forms.filter(({ isModal }) => !isModal)) {
    await open(page);
    const form = page.locator(element);
    await form.getByRole('textbox').first().waitFor();
    for (const text of await form.getByRole('textbox').all()) await text.focus();
    if (element === 'app-email') {
      await button(page, 'Select files').click();
      await button(page, 'Save').click();
    }
    await cross(form).click();
    await expect(form).toHaveCount(0);
  }
});

test(
  'a form below another page is asked about when it would close with that',
  { tag: '@desktop' },
  async ({ page }) => {
    const phone = await Phone.around(page, 'android');
    await writeToNils(page);
    await box(page.locator('app-email'), 'Message').fill('Dear Nils');
    await button(page, 'Select files').click();
    await expect(page).toHaveURL(/email-attachment/);
    await openSettings(page);
    await answer(page, CLOSE_ANYWAY, 'Cancel');
    await expect(page).toHaveURL(/email-attachment/);

    // The lead's page is open already, below the e-mail.
    await openLead(phone, 2);
    await answer(page, CLOSE_ANYWAY);
    await expect(page).toHaveURL(leadPage(2));
    await expect(page.locator('app-email')).toHaveCount(0);
  },
);

test('Back does nothing while a form is sent', { tag: '@phone' }, async ({ page, control }) => {
  await writeToNils(page);
  const message = box(page.locator('app-email'), 'Message');
  await message.fill('Dear Nils');
  await control.next('sendEmailToBuyer', { pending: true, reply: { Code: '1', Message: 'Full' } });
  await button(page, 'Send e-mail').click();
  await expect.poll(() => control.log('sendEmailToBuyer')).toHaveLength(1);
  await back(page);
  await dealtWith(page);
  await control.release('sendEmailToBuyer');
  await expect(page.getByText('Full')).toBeVisible();
  await expect(alertOf(page)).toHaveCount(0);
  await back(page);
  await answer(page, CLOSE_ANYWAY, 'Cancel');
  await expect(message).toHaveValue('Dear Nils');
});

test('the end of a session asks nothing', { tag: '@phone' }, async ({ page, control }) => {
  await writeToNils(page);
  await box(page.locator('app-email'), 'Message').fill('Dear Nils');
  await control.next('sendEmailToBuyer', { reply: { Code: '10' } });
  await button(page, 'Send e-mail').click();
  await answer(page, 'Authentication failed');
  await expect(page).toHaveURL('/login');
});
