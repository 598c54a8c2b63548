import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';

/** The id of a unit of Harbour One's first tower, such as "#05-02". Its units count from the top floor down. */
export function unitId(name: string): string {
  const [floor = 0, stack = 0] = name.slice(1).split('-').map(Number);
  return idOf('unit', 10_000 + (20 - floor) * 6 + stack);
}

/** The address of that unit's page. */
export const unitPage = (name: string): string =>
  `/project/${idOf('project', 1)}/unit-details/${unitId(name)}`;

/** The unit cards of the page on screen. */
export const unitCards = (page: Page): Locator =>
  page.locator('.ion-page:not(.ion-page-hidden) > ion-content app-unit-listing');

/** Opens the unit list of the demo's project with that number. */
export async function openUnitList(page: Page, project: number): Promise<void> {
  await page.goto(`/project-detail/${idOf('project', project)}`);
  await page.locator('app-quick-links').getByRole('button', { name: 'Units' }).click();
  await unitCards(page).first().waitFor();
}

/** Chooses an entry of the three dots inside a card or header. */
export async function chooseFromMenu(owner: Locator, entry: string): Promise<void> {
  const menu = owner.page().locator('ion-popover');
  await owner.getByRole('button', { name: 'More', exact: true }).click();
  await menu.getByRole('button', { name: entry }).click();
  await menu.waitFor({ state: 'detached' });
}
