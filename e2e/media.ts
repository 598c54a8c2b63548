import type { BrowserContext, Locator, Page } from '@playwright/test';
import { expect } from './fixture';

export const HARBOUR_ONE = '00000000-0000-4000-8003-000000000001';

export const viewer = (page: Page): Locator => page.locator('app-file-viewer');

/** Opens the page of Harbour One. */
export async function openHarbourOne(page: Page): Promise<void> {
  await page.goto(`/project-detail/${HARBOUR_ONE}`);
  await expect(page.getByRole('heading', { name: 'Harbour One', level: 1 })).toBeVisible();
}

/** Opens the files of Harbour One. */
export async function openFiles(page: Page): Promise<void> {
  await openHarbourOne(page);
  const links = page.getByRole('navigation', { name: 'Quick links' });
  await links.getByRole('button', { name: 'Files' }).click();
  await expect(page).toHaveURL('/files');
  await expect(page.locator('app-project-detail')).toBeHidden();
}

/** Opens the gallery of Harbour One. Only the narrow layout leads there, so a wide window is made narrow for it. */
export async function openGallery(page: Page): Promise<void> {
  const size = page.viewportSize()!;
  await page.setViewportSize({ ...size, width: 390 });
  await openHarbourOne(page);
  await page.locator('app-media-carousel .counts').click();
  await expect(page).toHaveURL('/gallery');
  await expect(page.locator('app-project-detail')).toBeHidden();
  await page.setViewportSize(size);
}

/** Chooses an entry of the menu in the title bar of the page on screen. */
export async function chooseFromMenu(page: Page, entry: string): Promise<void> {
  const more = page.getByRole('button', { name: 'More', exact: true });
  await expect(more).toHaveCount(1); // the last page has left
  await more.click();
  await page.locator('ion-popover').getByRole('button', { name: entry }).click();
  await expect(page.locator('ion-popover')).toHaveCount(0);
}

/** The text that goes to WhatsApp when the user does something. */
export async function sentByWhatsApp(context: BrowserContext, act: () => Promise<unknown>) {
  await context.route(/whatsapp/, (route) => route.fulfill({ body: '' }));
  const [opened] = await Promise.all([context.waitForEvent('page'), act()]);
  // It stays open: Chromium sometimes never says that it has closed it.
  return new URL(opened.url()).searchParams.get('text');
}
