import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { field } from './forms';
import type { Organisation } from './organisation';
import { alertOf, answer, button, lookAway } from './screen';
import { ANN, BEN, PASSWORD, sendSignIn } from './session';
import { stored } from './stored';

test.use({ user: ANN });

/** From the settings. */
async function signOut(page: Page): Promise<void> {
  await button(page, 'Sign out').click();
  await answer(page, 'Do you want to sign out?');
  await expect(page).toHaveURL('/login');
}

/** Who has sent requests since the log was emptied. */
const senders = async (control: Organisation) =>
  new Set((await control.log('')).flatMap(({ body }) => body['UserName'] ?? []));

test.describe('with two tabs', { tag: '@desktop' }, () => {
  test('the other one follows a sign-out, and the next user', async ({
    page,
    context,
    control,
  }) => {
    const other = await context.newPage();
    await other.goto('/lead-management');
    await page.goto('/settings');
    await signOut(page);
    await expect(other).toHaveURL('/login');

    await control.clearLog();
    await sendSignIn(page, BEN);
    await expect(page).toHaveURL('/home');
    await expect(page.locator('#divIncomingLead')).toBeVisible(); // his offered lead
    await expect(other).toHaveURL('/project-list');
    await other.goto('/settings');
    expect(await senders(control)).toEqual(new Set([BEN]));
  });

  test('one out of sight writes and sends nothing after its user has gone', async ({
    page,
    context,
    control,
  }) => {
    const other = await context.newPage();
    await other.goto('/settings');
    await button(other, /^Language/).click();
    await other.getByRole('radio', { name: 'Thai' }).click();
    await expect(alertOf(other)).toBeVisible();
    await lookAway(other, true);
    await page.goto('/settings');
    await signOut(page);
    await sendSignIn(page, BEN);
    await expect(page).toHaveURL('/home');
    await page.close(); // what it would store in the background is his

    await control.clearLog();
    const device = await stored(other);
    await answer(other, 'Change the language to Thai');
    await answer(other, 'There was an error');
    expect(await stored(other)).toEqual(device);
    expect(await senders(control)).not.toContain(ANN);
    await expect(other.locator('html')).toHaveCSS('opacity', '0');

    await lookAway(other, false);
    await expect(other).toHaveURL('/settings');
    await expect(other.locator('html')).toHaveCSS('opacity', '1');
    await expect.poll(() => senders(control)).toEqual(new Set([BEN]));
  });

  test('a new password and another organisation count in both', async ({
    page,
    context,
    control,
  }) => {
    const other = await context.newPage();
    await control.next('SyncSettings', { pending: true, reply: { PasswordExpired: true } });
    await other.goto('/lead-management/lead-search');
    await other.getByRole('searchbox').fill('Dana');
    await expect(other.locator('app-lead-list-item').first()).toContainText(/dana/i);
    await control.release('SyncSettings');
    await expect(alertOf(other)).toContainText('Your password has expired');
    await page.goto('/settings');
    await button(page, 'Change password').click();
    await field(page, 'Current password').fill(PASSWORD);
    await field(page, 'New Password').fill('Better-22');
    await field(page, 'Confirm Password').fill('Better-22');
    await button(page, 'Save').click();
    await expect(page).toHaveURL('/settings');
    await answer(other, 'Your password has expired', 'Cancel');
    await other.getByRole('searchbox').fill('Nils');
    await expect(other.locator('app-lead-list-item').first()).toContainText(/nils/i);

    await button(page, 'Demo Homes').click();
    await page.getByRole('radio', { name: 'Mini Homes' }).click();
    await field(page, 'Password').fill('Better-22');
    await button(page, 'Sign in').click();
    await expect(button(page, 'Mini Homes')).toBeVisible();
    await expect(other).toHaveURL(/lead-search/);
  });

  test('a new language in one does not replace an expired password', async ({
    page,
    context,
    control,
  }) => {
    const other = await context.newPage();
    await control.next('SyncSettings', { reply: { PasswordExpired: true } });
    await other.goto('/notifications');
    await expect(alertOf(other)).toContainText('Your password has expired');
    await page.goto('/settings');
    await button(page, /^Language/).click();
    await page.getByRole('radio', { name: 'Thai' }).click();
    await answer(page, 'Change the language to Thai');
    await expect(page).toHaveURL('/settings');
    await answer(other, 'Your password has expired', 'Cancel');
    await expect(other).toHaveURL('/login');
  });
});

test(
  'Back shows the next user nothing that the last one had open',
  { tag: '@desktop' },
  async ({ page }) => {
    const notice = page.locator('app-notifications-drilldown');
    await page.goto('/notifications');
    await page
      .locator('app-nv-tab-buttons')
      .getByText(/^Announcements/)
      .click();
    await page.locator('app-notice-card').getByText('View more').first().click();
    await expect(notice).toContainText('See you there!');
    await page.getByRole('link', { name: 'Settings' }).click();
    await signOut(page);
    await sendSignIn(page, BEN);
    await expect(page).toHaveURL('/home');
    await page.goBack();
    await expect(page).toHaveURL('/home');
    await expect(notice).toHaveCount(0);
  },
);
