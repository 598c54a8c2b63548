import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { alertOf, leavePage, nextReply, NO_REPLY, replyLate } from './screen';
import { signIn, signInAndSync } from './session';
import { stored } from './stored';

const button = (page: Page, name: string) => alertOf(page).getByRole('button', { name });

test('each page brings what is new since the last', async ({ page, control }) => {
  await signInAndSync(page, control, 'ben@demo.test');
  await control.next('SyncSettings', {
    reply: {
      Setting: { LastDateSync: 'mark-2' },
      LocaleSettings: { AppLocale: { lbl_Settings: 'New name' } },
    },
  });
  await page.goto('/settings');
  await expect(page.locator('ion-title').getByText('New name')).toBeVisible();
  await expect.poll(async () => (await stored(page))['LastDateSync']).toBe('mark-2');
  await page.goto('/notifications');
  await expect
    .poll(async () => (await control.log('SyncSettings')).at(-1)?.body)
    .toMatchObject({ LastDateSync: 'mark-2', ListPropertyIds: [], IsSyncPropertyList: false });
});

test('a reply that comes after the sign-out changes nothing', async ({ page, control }) => {
  await signInAndSync(page, control, 'ben@demo.test');
  await control.next('SyncSettings', {
    pending: true,
    reply: { Setting: { LastDateSync: 'late' }, LocaleSettings: { AppLocale: {} } },
  });
  await page.goto('/settings');
  await page.getByRole('button', { name: 'Sign out' }).click();
  await button(page, 'OK').click();
  await expect(page).toHaveURL('/login');

  await replyLate(page, control, 'SyncSettings');
  const { LastDateSync, ORGSETTINGS } = await stored(page);
  expect([LastDateSync, ORGSETTINGS]).toEqual([undefined, undefined]);
});

test('an expired password is changed, or the user leaves', async ({ page }) => {
  await signIn(page, 'eve@demo.test', '/notifications');
  await expect(alertOf(page)).toContainText('Please choose a new password to go on.');
  await button(page, 'Change now').click();
  await expect(page).toHaveURL('/change-password');
  await page.goto('/settings');
  await button(page, 'Cancel').click();
  await expect(page).toHaveURL('/login');
});

test('a password that expires soon is mentioned once a day', async ({ page }) => {
  await signIn(page, 'finn@demo.test', '/notifications');
  await expect(alertOf(page)).toContainText('Your password will expire in 5 days.');
  await button(page, 'Later').click();
  await expect.poll(() => stored(page)).toHaveProperty('PwdExpiryShownOn');
  await Promise.all([nextReply(page, 'SyncSettings'), page.goto('/settings')]);
  await expect(alertOf(page)).toBeHidden();
});

test('a prospect who is moved to another language gets its texts, too', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  await page.route('**/settings.json', (route) => route.fulfill({ json: { ORG_CODE: 'DEMO' } }));
  await Promise.all([nextReply(page, 'SyncSettings'), page.goto('/settings?lang=th')]);
  await expect(page.getByRole('button', { name: '[th] Language ไทย' })).toBeVisible();

  // The first sync ends before the organisation's language is known.
  await control.next('IsProspectModeEnabled', { pending: true });
  await Promise.all([nextReply(page, 'SyncSettings'), page.goto('/settings')]);
  await replyLate(page, control, 'IsProspectModeEnabled');
  await control.next('SyncSettings', { fail: 500 });
  const failed = nextReply(page, 'SyncSettings');
  await page.getByRole('button', { name: '[th] Language English' }).click();
  await failed;
  await leavePage(page);
  await expect(page.getByRole('button', { name: 'Language English', exact: true })).toBeVisible();

  // The next start has them before its first sync.
  await control.next('SyncSettings', { pending: true });
  await page.goto('/settings');
  await expect(page.getByRole('button', { name: 'Language English', exact: true })).toBeVisible();
});
