import type { Page } from '@playwright/test';
import { expect } from './fixture';
import type { Organisation } from './organisation';

/** Everybody's password in the demo organisation. */
export const PASSWORD = 'Norvale-1';

/** Fills in the sign-in form and sends it. */
export async function sendSignIn(page: Page, name: string, password = PASSWORD): Promise<void> {
  await page.getByRole('textbox', { name: 'E-mail' }).fill(name);
  await page.getByRole('textbox', { name: 'Password' }).fill(password);
  await page.getByRole('button', { name: 'Sign in' }).click();
}

/** Signs a person of the demo organisation in, and waits for the first screen, or for the address that was asked for. */
export async function signIn(page: Page, name: string, address = '/login'): Promise<void> {
  await page.goto(address);
  await sendSignIn(page, name);
  await expect(page).not.toHaveURL(/login/);
}

/** Signs in and waits for the first sync, so that what is planned next meets the second. */
export async function signInAndSync(
  page: Page,
  control: Organisation,
  name: string,
): Promise<void> {
  await signIn(page, name, '/notifications');
  await expect.poll(async () => (await control.log('SyncSettings')).length).toBe(1);
}
