import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { joined } from './live';
import { sentByWhatsApp } from './media';
import { answer, isWide, leavePage, replyLate } from './screen';
import { BEN } from './session';

test.use({ user: BEN });

const HARBOUR_ONE = '00000000-0000-4000-8003-000000000001';
const heading = (page: Page) => page.locator('app-project-detail:not(.ion-page-hidden) h1');
const card = (page: Page, type: string) =>
  page.getByRole('article').filter({ has: page.getByRole('heading', { name: type, exact: true }) });

const openHarbourOne = async (page: Page) => {
  await page.goto(`/project-detail/${HARBOUR_ONE}`);
  await expect(heading(page)).toHaveText('Harbour One');
};

test('pictures lead through the project', async ({ page }) => {
  await openHarbourOne(page);
  const slides = page.locator('app-media-carousel app-slides');
  const slide = (name: string) => slides.getByRole('button', { name });
  await slides.evaluate((row) => row.scrollBy(row.clientWidth, 0));
  await expect(slide('From the garden')).toBeInViewport();
  await expect(slide('Boats below')).not.toBeInViewport();
  if (isWide(page)) {
    await page.getByRole('button', { name: '2 Videos' }).click();
    await expect(slide('A morning at the harbour')).toBeInViewport();
  }
  await slides.locator('[tabindex="0"]').click();
  await expect(page).toHaveURL(isWide(page) ? '/file-viewer' : '/gallery');
});

test(
  'a project without pictures shows its facts instead',
  { tag: '@desktop' },
  async ({ page }) => {
    await page.goto(`/project-detail/${idOf('project', 11)}`);
    await expect(page.getByText('No pictures yet')).toBeVisible();
    await expect(page.getByText('Freehold')).toBeInViewport();
    await expect(page.getByRole('button', { name: 'Full screen' })).toBeHidden();
  },
);

test('the facts stay while the user looks at other pages of the project', async ({
  page,
  control,
}) => {
  await openHarbourOne(page);
  await expect(page.getByRole('definition').filter({ hasText: '99 years' })).toBeVisible();
  const links = page.getByRole('navigation', { name: 'Quick links' });
  for (const [name, address] of [
    ['Units', '/unit-list'],
    ['Floor plans', `/project/${HARBOUR_ONE}/floor-plan`],
    ['Visitor sign-in', `/e-signin-form/${HARBOUR_ONE}`],
  ] as const) {
    await links.getByRole('button', { name }).click();
    await expect(page).toHaveURL(address);
    await leavePage(page);
    await expect(heading(page)).toHaveText('Harbour One');
  }
  expect(await control.log('GetInternalPropertyDetail')).toHaveLength(1);
});

test('a link to the project goes out by messenger', async ({ page, context }) => {
  await context.route(/whatsapp/, (route) => route.fulfill({ body: '' }));
  await openHarbourOne(page);
  if (!isWide(page)) await page.getByRole('button', { name: 'More', exact: true }).first().click();
  const opened = context.waitForEvent('page');
  await page.getByRole('button', { name: 'Share via WhatsApp' }).click();
  const text = new URL((await opened).url()).searchParams.get('text');
  expect(text).toMatch(/^Have a look at Harbour One: .* https?:.*\?propertyId=.*000001$/);
});

test(
  'a brochure without a title goes out by messenger',
  { tag: '@phone' },
  async ({ page, context, control }) => {
    const FeatureFile = { Id: '1', Url: '/brochure.pdf', RestrictShare: false };
    await control.next('propertymedia', { reply: { FeatureFile } });
    await openHarbourOne(page);
    await page.locator('app-feature-file').getByRole('button', { name: 'Share' }).click();
    const share = page.getByRole('button', { name: 'Share via WhatsApp' });
    const text = await sentByWhatsApp(context, () => share.click());
    expect(text).toMatch(/for your reference\s+\S*brochure\.pdf$/);
  },
);

test.describe('the figures of the units', () => {
  const studio = (AvailableUnits: number) => ({
    UnitSummaryList: [{ UnitType: 'Studio', AllUnits: 55, AvailableUnits }],
  });

  test('open the free units of a type', async ({ page }) => {
    await openHarbourOne(page);
    await expect(card(page, 'Villa')).toBeHidden();
    await page.getByRole('button', { name: 'Show all' }).click();
    await card(page, 'Villa').getByRole('button', { name: 'Units available' }).click();
    await expect(page).toHaveURL('/unit-list');
    const state = await page.evaluate(
      () => (history.state as { page: { state: unknown } }).page.state,
    );
    expect(state).toEqual({ filter: { UnitType: 'Villa', Status: 441850000 } });
  });

  test('follow the sales, also after the connection was lost', async ({ page, control }) => {
    const live = joined(page);
    await openHarbourOne(page);
    await live;
    for (const [free, change] of [
      [9, { room: HARBOUR_ONE }],
      [8, { drop: true }],
      [7, { room: HARBOUR_ONE }],
    ] as const) {
      await control.next('unitsummary', { reply: studio(free) });
      const rejoined = 'drop' in change && joined(page);
      await control.socket(change);
      await expect(card(page, 'Studio')).toContainText(`${free}/55`);
      await rejoined;
    }
  });

  test('keep up when sales come faster than answers', async ({ page, control }) => {
    const live = joined(page);
    await openHarbourOne(page);
    await live;
    await expect(card(page, 'Studio')).toBeVisible();
    await control.clearLog();
    await control.next('unitsummary', { pending: true, reply: studio(9) });
    await control.socket({ room: HARBOUR_ONE });
    await expect.poll(async () => (await control.log('unitsummary')).length).toBe(1);
    await control.next('unitsummary', { pending: true, reply: studio(8) });
    for (let sale = 0; sale < 5; sale++) await control.socket({ room: HARBOUR_ONE });
    await control.release('unitsummary');
    await expect(card(page, 'Studio')).toContainText('9/55');
    await expect.poll(async () => (await control.log('unitsummary')).length).toBe(2);
    await control.release('unitsummary');
    await expect(card(page, 'Studio')).toContainText('8/55');
  });
});

test('a late reply never puts one project on the page of another', async ({ page, control }) => {
  await page.goto('/project-list');
  await control.next('propertymedia', { pending: true });
  const openCard = (name: string) =>
    page.locator('app-nv-project-listing-card').filter({ hasText: name }).first().click();
  await openCard('Harbour One');
  await expect.poll(async () => (await control.log('propertymedia')).length).toBe(1);
  await leavePage(page);
  await openCard('Opal');
  await expect(heading(page)).toContainText('Opal');

  await replyLate(page, control, 'propertymedia');
  await expect(heading(page)).toContainText('Opal');
  const { body: shown } = (await control.log('GetInternalPropertyDetail')).at(-1)!;
  await page.getByRole('button', { name: 'Contacts' }).click();
  await expect
    .poll(async () => (await control.log('getContactInfo')).at(-1)?.body['PropertyId'])
    .toBe(shown['ProjectId']);
});

test('a project that can’t be loaded says so, and can be tried again', async ({
  page,
  control,
}) => {
  await control.next('GetInternalPropertyDetail', { reply: { PropertyList: [] } });
  await page.goto(`/project-detail/${HARBOUR_ONE}`);
  await answer(page, 'The project could not be loaded.');
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(heading(page)).toHaveText('Harbour One');
});

test.describe(() => {
  test.use({ user: '' });

  test('a prospect registers, and finds no links for staff', async ({ page, control }) => {
    const buyersSide = control.address.replace('localhost', 'buyers.localhost');
    await page.goto(`${buyersSide}/project-detail/${HARBOUR_ONE}`);
    await expect(heading(page)).toHaveText('Harbour One');
    await expect(page.getByRole('button', { name: 'Register today' })).toBeVisible();
    await expect(page.getByRole('navigation', { name: 'Quick links' })).toBeHidden();
  });
});
