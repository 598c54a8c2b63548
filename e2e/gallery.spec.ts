import type { Locator, Page } from '@playwright/test';
import { expect, test } from './fixture';
import { chooseFromMenu, openGallery, sentByWhatsApp, viewer } from './media';
import { Phone } from './phone';
import { answer, barriers, button, isWide, leavePage, NO_REPLY } from './screen';
import { BEN } from './session';
import { longPress, pinch, swipe } from './touch';

test.use({ user: BEN });

const MIDDLE = { x: 195, y: 420 };
const tile = (page: Page, name: string) =>
  page.locator('app-gallery').getByRole('button', { name, exact: true });
const picture = (page: Page, name: string) => viewer(page).getByAltText(name);
const widthOf = async (element: Locator) => Math.round((await element.boundingBox())?.width ?? 0);
const image = (Title: string, Url: string, more = {}) => ({
  Id: Title,
  Title,
  Url,
  MediaType: 'image',
  ...more,
});

test('a picture opens full screen, to swipe and pinch', { tag: '@phone' }, async ({ page }) => {
  await openGallery(page);
  await tile(page, 'Bedroom').tap();
  await expect(viewer(page).locator('footer')).toHaveText(/Bedroom\s*4\/15/);
  await expect(picture(page, 'Bedroom')).toHaveCSS('touch-action', 'pan-x');

  await pinch(page, MIDDLE, 100, 260);
  await expect.poll(() => widthOf(picture(page, 'Bedroom'))).toBeGreaterThan(800);
  // Zoomed, a swipe moves the picture and not the slides.
  await swipe(page, { x: 330, y: 420 }, { x: -280 });
  await expect
    .poll(async () => (await picture(page, 'Bedroom').boundingBox())?.x)
    .toBeLessThan(-400);
  await expect(viewer(page).getByText('4/15')).toBeVisible();
  await pinch(page, MIDDLE, 300, 40);
  await expect.poll(() => widthOf(picture(page, 'Bedroom'))).toBe(390);

  await page.touchscreen.tap(MIDDLE.x, MIDDLE.y);
  await expect(button(page, 'Close')).toBeHidden();
  await swipe(page, { x: 330, y: 420 }, { x: -280 });
  await expect(viewer(page).locator('footer')).toHaveText(/Kitchen\s*5\/15/);
  await button(page, 'Close').tap();
  await expect(page).toHaveURL('/gallery');
});

test(
  'over a picture, too, fingers make a page small again that they have enlarged',
  { tag: '@phone' },
  async ({ page }) => {
    await openGallery(page);
    const scale = () => page.evaluate(() => visualViewport!.scale);
    await tile(page, 'Bedroom').tap();
    await expect(picture(page, 'Bedroom')).toHaveCSS('touch-action', 'pan-x');
    await pinch(page, MIDDLE, 200, 100);
    await pinch(page, { x: 195, y: 28 }, 60, 200);
    await expect.poll(scale).toBeGreaterThan(2);
    // A tap still hides the bars, wherever the picture was touched before.
    await page.touchscreen.tap(MIDDLE.x, MIDDLE.y);
    await expect(button(page, 'Close')).toBeHidden();
    await pinch(page, MIDDLE, 300, 20);
    await expect.poll(scale).toBe(1);
  },
);

test(
  'groups, thumbnails and keys lead through the media',
  { tag: '@desktop' },
  async ({ page }) => {
    await openGallery(page);
    await tile(page, 'Bedroom').click();
    const group = viewer(page).locator('.groups [aria-current]');
    await expect(group).toHaveText('5 Interior');
    await expect(page.locator('#desktopMenu')).toBeHidden();
    await expect(picture(page, 'Bedroom')).toHaveCSS('touch-action', 'pan-x'); // can be zoomed now
    await picture(page, 'Bedroom').dblclick();
    await expect.poll(() => widthOf(picture(page, 'Bedroom'))).toBe(5 * 1280);

    // Each key counts, also while the slides still move.
    for (const key of ['Right', 'Right', 'Right', 'Right', 'Left'])
      await page.keyboard.press(`Arrow${key}`);
    await expect(picture(page, 'Study')).toBeInViewport({ ratio: 1 });
    await viewer(page).getByRole('button', { name: '2 Virtual Tours' }).click();
    const last = viewer(page).locator('.strip').getByRole('button', { name: 'Show flat' });
    await button(page, 'Scroll right').click();
    await expect(button(page, 'Scroll right')).toBeDisabled();
    await last.click();
    await expect(group).toHaveText('2 Virtual Tours');
    await expect(button(page, 'Next')).toBeDisabled();
    expect(await barriers(page, 'app-file-viewer')).toEqual([]);
    await page.keyboard.press('Escape');
    await expect(page).toHaveURL('/gallery');
    await expect(page.locator('#desktopMenu')).toBeVisible();
    await page.goForward();
    await expect(picture(page, 'Bedroom')).toBeInViewport();
  },
);

test('a video plays only while it is on show, and a tour opens', async ({ page, context }) => {
  await openGallery(page);
  await tile(page, 'How it is built').click();
  const player = () => viewer(page).locator('video').elementHandle();
  const first = await player();
  await expect
    .poll(() => first.evaluate((video: HTMLVideoElement) => video.currentTime))
    .not.toBe(0);

  await chooseFromMenu(page, 'Share via e-mail');
  await expect(page).toHaveURL('/email');
  await expect.poll(() => first.evaluate((video: HTMLVideoElement) => video.readyState)).toBe(0);
  await leavePage(page);
  await expect(viewer(page).getByLabel('How it is built').first()).toBeInViewport();
  const second = await player();

  await page.keyboard.press('ArrowRight');
  await expect.poll(() => second.evaluate((video: HTMLVideoElement) => video.readyState)).toBe(0);
  const tour = viewer(page).locator('app-slides').getByRole('button', { name: 'Lobby' });
  const [opened] = await Promise.all([context.waitForEvent('page'), tour.click()]);
  await expect(opened).toHaveURL('/media/tour/lobby.html');
});

test('marked media go out in one message, without the restricted', async ({
  page,
  context,
  control,
}) => {
  const ListImages = [
    image('Pool', '/media/interior/1-pool.svg'),
    image('Penthouse', '/media/interior/1-living.svg', { RestrictShare: true }),
  ];
  await control.next('propertymedia', { reply: { ListImages } });
  await openGallery(page);
  if (isWide(page)) await button(page, 'Select Pool').click();
  else await longPress(page, tile(page, 'Pool'), page.getByText('1 selected'));
  await tile(page, 'Penthouse').click();
  await tile(page, 'Lobby').click();
  await expect(page.getByText('3 selected')).toBeInViewport();
  expect(await barriers(page, 'app-gallery')).toEqual([]);

  const text = await sentByWhatsApp(context, async () => {
    if (isWide(page)) await button(page, 'Share via WhatsApp').click();
    else await chooseFromMenu(page, 'Share via WhatsApp');
    await answer(page, '1. Penthouse');
  });
  expect(text?.replaceAll(control.address, '')).toBe(
    'Here is some information about Harbour One for you: \n Pool /media/interior/1-pool.svg \n Lobby /media/tour/lobby.html',
  );
  await expect(page.getByText('3 selected')).toBeHidden();
});

test(
  'of 200 pictures only those nearby are fetched, and a broken one stops nothing',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    const ListImages = Array.from({ length: 200 }, (_, i) =>
      image(`View ${100 + i}`, i === 99 ? '/media/missing.svg' : `/media/badge/a.svg?n=${i}`),
    );
    const ListVirtualTours = [{ Id: 'bad', Name: 'Bad tour', Url: 'javascript:alert(1)' }];
    await control.next('propertymedia', { reply: { ListImages, ListVirtualTours } });
    await openGallery(page);
    await page.evaluate(() => (window.open = () => document.documentElement.remove() as never));
    await tile(page, 'Bad tour').click();
    await tile(page, 'View 199').click();
    await expect(viewer(page).getByText('100/203')).toBeVisible();
    await expect(viewer(page).locator('img')).toHaveCount(3);
    await expect(viewer(page).locator('.owicon-photo').nth(1)).toBeInViewport();
    await chooseFromMenu(page, 'Download');

    await swipe(page, { x: 330, y: 420 }, { x: -280 });
    await expect(viewer(page).getByText('101/203')).toBeVisible();
    const [saved] = await Promise.all([
      page.waitForEvent('download'),
      chooseFromMenu(page, 'Download'),
    ]);
    expect(saved.suggestedFilename()).toBe('View 200.png');
  },
);

test('a phone shares a picture file, and turns', { tag: '@phone' }, async ({ page, control }) => {
  const phone = await Phone.around(page, 'ios');
  const ListImages = [image('Bedroom', '/media/interior/1-bedroom.svg', { MediaType: 'Image' })];
  await control.next('propertymedia', { reply: { ListImages } });
  await openGallery(page);
  await chooseFromMenu(page, 'Select several');
  await tile(page, 'Bedroom').click();
  await chooseFromMenu(page, 'Share via…');
  await expect
    .poll(() => phone.askedFor('Share', 'share'))
    .toMatchObject([{ files: [expect.stringMatching(/Bedroom\.svg$/)] }]);

  await tile(page, 'How it is built').click();
  await expect.poll(() => phone.askedFor('ScreenOrientation', 'unlock')).toHaveLength(1);
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(button(page, 'Close')).toBeHidden();
  await expect(viewer(page).getByLabel('How it is built')).toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 390, height: 844 });
  const locks = phone.askedFor('ScreenOrientation', 'lock').length;
  await button(page, 'Close').click();
  await expect.poll(() => phone.askedFor('ScreenOrientation', 'lock')).toHaveLength(locks + 1);
});
