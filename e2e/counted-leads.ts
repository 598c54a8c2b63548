import type { Locator, Page } from '@playwright/test';
import { expect } from './fixture';

/** The figure of a row. */
export async function figureOf(row: Locator): Promise<number> {
  return Number(await row.locator('b').textContent());
}

/** How many leads the lead list has in all its groups. */
export async function listedLeads(page: Page): Promise<number> {
  const titles = await page.locator('app-lead-groups h2').allTextContents();
  return titles.reduce((sum, title) => sum + Number(/\((\d+)\)\s*$/.exec(title)?.[1]), 0);
}

/** Taps a row with a count, expects that many leads in the list, and comes back. */
export async function expectItsLeads(page: Page, row: Locator): Promise<void> {
  const count = await figureOf(row);
  expect(count).toBeGreaterThan(0);
  await row.click();
  await expect.poll(() => listedLeads(page), String(row)).toBe(count);
  await page.goBack();
  await expect(page.locator('app-lead-management')).toHaveCount(0);
}
