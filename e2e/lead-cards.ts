import type { Locator, Page } from '@playwright/test';
import { chooseIn } from './forms';

/** The cards of the lead list, in either view. */
export const leadCards = (page: Page): Locator =>
  page.locator('app-lead-management app-lead-list-item');

/** The first card with a name. */
export const leadCard = (page: Page, name: string): Locator =>
  leadCards(page).filter({ hasText: name }).first();

/** Chooses an action in the menu of a card, or of the header. */
export async function chooseAction(within: Locator, name: string): Promise<void> {
  await within.getByRole('button', { name: 'More' }).click();
  await within.page().locator('app-popover').getByRole('button', { name }).click();
}

/** Chooses an entry of a select in the modal of a lead action. */
export async function pick(page: Page, label: string, name: string): Promise<void> {
  await chooseIn(page.locator('app-selected-lead ion-select').filter({ hasText: label }), name);
}

/** Presses the button at the foot of the modal of a lead action. */
export async function submitAction(page: Page, name: string): Promise<void> {
  await page.locator('app-selected-lead ion-footer').getByRole('button', { name }).click();
}
