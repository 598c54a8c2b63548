import type { Locator, Page } from '@playwright/test';
import type { Organisation } from './organisation';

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
  await page.locator('app-selected-lead ion-select').filter({ hasText: label }).click();
  await page.getByRole('radio', { name }).click();
  await page.getByRole('radio', { name }).waitFor({ state: 'hidden' });
}

/** Presses the button at the foot of the modal of a lead action. */
export async function submitAction(page: Page, name: string): Promise<void> {
  await page.locator('app-selected-lead ion-footer').getByRole('button', { name }).click();
}

/** The bodies that an endpoint has received, oldest first. */
export async function sentTo(control: Organisation, endpoint: string) {
  return (await control.log(endpoint)).map(({ body }) => body);
}
