import type { Page, Route } from '@playwright/test';
import { expect, test } from './fixture';
import { button, leavePage, nextReply, NO_REPLY } from './screen';
import { BEN } from './session';
import { pointOf, swipe } from './touch';

test.use({ user: BEN });

const HARBOUR_ONE = '/project-detail/00000000-0000-4000-8003-000000000001';

const placeMap = (page: Page) => page.locator('app-map-detail app-place-map');
/** The map's info about a place. */
const about = (page: Page) =>
  placeMap(page)
    .locator('p')
    .filter({ hasText: / (m|mins)$/ });

async function openProject(page: Page): Promise<void> {
  await page.goto('/project-list');
  await page.goto(HARBOUR_ONE);
}

async function openPlaces(page: Page): Promise<void> {
  await openProject(page);
  await button(page, 'Discover the area').last().click();
  await expect(page).toHaveURL('/map-detail');
}

test('a project’s facts and contacts are one tap away', async ({
  page,
  control,
  expectedErrors,
}) => {
  await openProject(page);
  await button(page, /project details/i).click();
  const info = page.locator('app-project-info-detail');
  await expect(info.getByRole('definition').last()).toHaveText('Apartment');
  await expect(info.getByRole('term').last()).toHaveText('Home type');
  await info.getByRole('button', { name: 'Facilities' }).click();
  await expect(info.getByText('parcel room')).toBeInViewport();

  await leavePage(page);
  await button(page, 'Contacts').first().click();
  const contact = page.locator('app-contact');
  await expect(contact.getByRole('link', { name: '+65 6100 2200' })).toBeVisible();
  await contact.getByRole('button', { name: 'Commission' }).click();
  await expect(contact.getByText('2 % of the price')).toBeVisible();
  await expect(contact.getByRole('link')).toHaveCount(0);

  await leavePage(page);
  expectedErrors.push(NO_REPLY);
  await control.next('getContactInfo', { fail: 500 });
  await button(page, 'Contacts').first().click();
  const card = { ContactImgUrl: '/media/badge/1.svg?t=A', ContactHtml: '<p>Too much</p>' };
  await control.next('getContactInfo', { reply: { ContactInfo: card } });
  await contact.getByRole('button', { name: 'Reload' }).click();
  await contact.locator('.nv-card').getByRole('button', { name: 'Contacts' }).click();
  await expect(page).toHaveURL('/file-viewer');
  await expect(page.getByText('Too much')).toHaveCount(0);
});

test('a wide table of contacts scrolls', { tag: '@phone' }, async ({ page, control }) => {
  const ContactHtml =
    '<table width="600"><tr><td width="500">Dana Koh</td><td>+65 1</td></tr></table>';
  await control.next('getContactInfo', { reply: { ContactInfo: { ContactHtml } } });
  await openProject(page);
  await button(page, 'Contacts').first().click();
  const { y } = await pointOf(page.getByText('Dana Koh'));
  await expect(page.getByText('+65 1')).not.toBeInViewport();
  await swipe(page, { x: 330, y }, { x: -280 });
  await expect(page.getByText('+65 1')).toBeInViewport();
});

test(
  'a number shares no place to tap with the next',
  { tag: '@phone' },
  async ({ page, control }) => {
    const [a, b, c] = [1, 2, 3].map((n) => `<a href="tel:${n}">Call ${n}</a>`);
    const ContactHtml = `${a}<br>${b}<p>${c}</p>`;
    await control.next('getContactInfo', { reply: { ContactInfo: { ContactHtml } } });
    await openProject(page);
    await button(page, 'Contacts').first().click();
    const links = page.locator('app-contact').getByRole('link');
    await expect(links).toHaveCount(3);
    const edges = await links.evaluateAll((all) =>
      all.map((link) => link.getBoundingClientRect()).flatMap(({ top, bottom }) => [top, bottom]),
    );
    expect(edges).toEqual([...edges].sort((one, other) => one - other));
  },
);

test('places nearby are listed by walking distance, and described on the map', async ({
  page,
  control,
}) => {
  await openPlaces(page);
  const list = page.locator('.found');
  await expect(list.getByRole('button')).toHaveCount(20);
  const metres = await list.locator('small').allTextContents();
  expect(metres).toEqual([...metres].sort((a, b) => parseInt(a) - parseInt(b)));

  await list.getByRole('button', { name: 'Lantern Quay Interchange' }).click();
  await expect(about(page)).toHaveText([/ m$/, / mins$/]);
  await list.getByRole('button').first().click();
  await expect(about(page)).toHaveText([metres[0] ?? '', / mins$/]);

  await list.getByRole('button').last().scrollIntoViewIfNeeded();
  await button(page, 'School').first().click();
  await expect(list.getByRole('button')).toHaveCount(10);
  await expect(list).toHaveJSProperty('scrollTop', 0);
  await expect(about(page)).toHaveCount(0);
  await button(page, 'Transport').first().click();
  await expect(list.getByRole('button')).toHaveCount(20);
  expect(await control.log('nearbySearch')).toHaveLength(4 + 2);
});

test('the places of a kind show under its tab alone, however late they come', async ({
  page,
  expectedErrors,
}) => {
  let late: Route | undefined;
  await page.route(/nearbySearch.*bus_station/, (route) => void (late = route));
  await page.route(/nearbySearch.*type=(?!bus_station|school)/, (route) =>
    route.fulfill({ json: { status: 'ZERO_RESULTS', results: [] } }),
  );
  await openPlaces(page);
  const list = page.locator('.found');
  await button(page, 'School').first().click();
  await expect(list.getByRole('button')).toHaveCount(5);
  await Promise.all([nextReply(page, 'bus_station'), late?.continue()]);
  await expect(list.getByRole('button')).toHaveCount(5);
  await button(page, 'Medical').click();
  await expect(list).toHaveText('No medical places found nearby');

  expectedErrors.push(NO_REPLY, /maps loading error/);
  const refused = /nearbySearch.*cafe/;
  await page.route(refused, (route) => route.abort());
  await button(page, 'Dining').click();
  await expect(page.getByText('There was an error in processing this request.')).toBeVisible();
  await page.unroute(refused);
  await list.getByRole('button', { name: 'Reload' }).click();
  await expect(list).toHaveText('No dining places found nearby');
});

test('without a map key the places are still shown around the project', async ({ page }) => {
  await page.route('**/settings.json', async (route) => {
    const settings = (await (await route.fetch()).json()) as object;
    await route.fulfill({ json: { ...settings, MAP_SCRIPT: '' } });
  });
  await openPlaces(page);
  const map = placeMap(page);
  await expect(map).toContainText('Streets are missing: the app has no map key.');
  await expect(map.getByRole('button')).toHaveCount(20);
  await map.getByRole('button', { name: 'Lantern Quay Interchange' }).click();
  await expect(about(page)).toHaveText([/ m$/, / mins$/]);
});
