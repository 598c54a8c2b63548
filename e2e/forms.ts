import type { Locator, Page } from '@playwright/test';
import { expect } from './fixture';

export const group = (owner: Locator, name: string): Locator =>
  owner.getByRole('group', { name, exact: true });

export const box = (owner: Locator, name: string): Locator =>
  owner.getByRole('textbox', { name }).first();

export const tap = (owner: Locator, name: string | RegExp): Promise<void> =>
  owner.getByRole('button', { name }).click();

/** Like `tap`, for a name that is part of another button's name too. */
export const press = (owner: Locator, name: string | RegExp): Promise<void> =>
  owner.getByRole('button', { name, exact: true }).click();

/** The only text box with that name; `box` takes the first of several. */
export const field = (owner: Locator | Page, name: string): Locator =>
  owner.getByRole('textbox', { name });

/** A small file to upload. */
export const pdfFile = (name: string) => ({
  name,
  mimeType: 'application/pdf',
  buffer: Buffer.from('%PDF-1.4'),
});

/** Types into the search of the modal that has just opened, and picks a hit. */
async function pick(page: Page, text: string, hit: string | RegExp): Promise<void> {
  const modal = page.locator('ion-modal:has(ion-searchbar)');
  await modal.getByRole('searchbox').fill(text);
  await modal.getByRole('button', { name: hit }).first().click();
  await expect(modal).toHaveCount(0);
}

export async function pickUnit(slot: Locator, name: string): Promise<void> {
  await tap(slot, 'Unit number');
  await pick(slot.page(), name, name);
}

export async function pickLead(buyer: Locator, name: string): Promise<void> {
  await tap(buyer, 'Select lead');
  await pick(buyer.page(), name, name);
}

/** Opens the short list of a select, and makes a choice. */
export async function chooseIn(select: Locator, name: string | RegExp): Promise<void> {
  const popover = select.page().locator('ion-popover');
  await select.click();
  await popover.getByRole('radio', { name }).click();
  // Until it has left, it takes Back, and another list would be the second one.
  await expect(popover).toBeHidden();
}

/** `chooseIn` for a part of a form that has one select. */
export const choose = (owner: Locator, name: string | RegExp): Promise<void> =>
  chooseIn(owner.locator('ion-select'), name);

/** The keyboard comes up under a focused field at the bottom edge. */
export async function expectAboveKeyboard(focused: Locator): Promise<void> {
  const page = focused.page();
  const size = page.viewportSize()!;
  await focused.evaluate((element) => element.scrollIntoView({ block: 'end' }));
  await page.setViewportSize({ ...size, height: size.height - 300 });
  await expect(focused).toBeInViewport({ ratio: 1 });
  await page.setViewportSize(size);
}
