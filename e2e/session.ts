import { type Browser, type BrowserContext, expect, type Page } from '@playwright/test';
import { Stored } from '#core/state/store-table';
import type { Organisation } from './organisation';
import { stored } from './stored';

/** Everybody's password in the demo organisation. */
export const PASSWORD = 'Norvale-1';

/** A sales representative, a sales manager, and the head of all agents. */
export const BEN = 'ben@demo.test';
export const ANN = 'ann@demo.test';
export const GRACE = 'grace@demo.test';

type StorageState = Awaited<ReturnType<BrowserContext['storageState']>>;
/** By person; each worker has its own. The demo's tokens survive a reset. */
const storedSignIns = new Map<string, StorageState>();

/** Fills in the sign-in form and sends it. */
export async function sendSignIn(page: Page, name: string, password = PASSWORD): Promise<void> {
  await page.getByRole('textbox', { name: 'E-mail' }).fill(name);
  await page.getByRole('textbox', { name: 'Password' }).fill(password);
  await page.getByRole('button', { name: 'Sign in' }).click();
}

/** Continues the sign-in of somebody who works for several organisations, as Ann does. */
export async function chooseOrganisation(page: Page, name: string): Promise<void> {
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('alertdialog')).toBeHidden();
  await page.getByRole('button', { name: 'Organisation' }).press('Enter');
  await page.getByRole('radio', { name }).click();
  await page.getByRole('button', { name: 'Sign in' }).click();
}

export const chooseDemoHomes = (page: Page) => chooseOrganisation(page, 'Demo Homes');

/** Signs a person of the demo organisation in, on the way to an address: by default one lighter than the dashboard. */
export async function signIn(page: Page, name: string, address = '/project-list'): Promise<void> {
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

/**
 * The storage of a device on which a person has signed in, for a browser context to start with. Call it before planning
 * replies.
 */
export async function storedSignIn(
  browser: Browser,
  control: Organisation,
  name: string,
): Promise<StorageState> {
  const known = storedSignIns.get(name);
  if (known) return known;
  const context = await browser.newContext({ baseURL: control.address, storageState: undefined });
  // So that the test's own first sync is the device's first.
  await context.route('**/SyncSettings', (route) => route.abort());
  const page = await context.newPage();
  await page.goto('/settings');
  await sendSignIn(page, name);
  if (name === ANN) await chooseDemoHomes(page);
  await expect.poll(async () => Object.keys(await stored(page))).toContain(Stored.UserProfile.key);
  const state = await context.storageState({ indexedDB: true });
  await context.close();
  await control.clearLog();
  storedSignIns.set(name, state);
  return state;
}
