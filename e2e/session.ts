import type { Page } from '@playwright/test';
import { expect } from './fixture';

/** Signs a person of the demo organisation in, and waits for the first screen, or for the address that was asked for. */
export async function signIn(page: Page, name: string, address = '/login'): Promise<void> {
  await page.goto(address);
  await page.getByRole('textbox', { name: 'E-mail' }).fill(name);
  await page.getByRole('textbox', { name: 'Password' }).fill('Norvale-1');
  await page.getByRole('button', { name: 'Sign in' }).click();
  await expect(page).not.toHaveURL(/login/);
}
