import { expect, type Page } from '@playwright/test';
import { ANN, BEN, chooseDemoHomes, chooseOrganisation, GRACE, sendSignIn } from '../session';
import type { User } from './users';

/** The page that lies beneath all others. It sends no request, and no link leads to this address. */
export const startOf = (user: User): string =>
  user === 'guest' ? '/reset-password/start' : '/approval-search;start=1';

const byForm = (name: string, goOn?: (page: Page) => Promise<void>) => async (page: Page) => {
  await page.goto('/login?returnUrl=/settings');
  await sendSignIn(page, name);
  await goOn?.(page);
  await expect(page).toHaveURL('/settings');
};

/** How each of them gets into the app. */
export const signInAs: Record<User, (page: Page) => Promise<unknown>> = {
  manager: byForm(ANN, chooseDemoHomes),
  representative: byForm(BEN),
  bare: byForm(ANN, (page) => chooseOrganisation(page, 'Mini Homes')),
  head: byForm(GRACE),
  agency: byForm('ivo@agency.test'),
  portal: async (page) => {
    await page.goto('/?access_token=portal-demo');
    await expect(page).toHaveURL(/home|project-list/);
  },
  prospect: (page) =>
    page.route('**/settings.json', (route) => route.fulfill({ json: { ORG_CODE: 'DEMO' } })),
  guest: () => Promise.resolve(),
};
