import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { field } from './forms';
import { lastSent } from './organisation';
import { Phone } from './phone';
import { answer, button, NO_REPLY } from './screen';
import { chooseDemoHomes, PASSWORD, sendSignIn, signIn } from './session';
import { stored } from './stored';

const GENERIC = 'There was an error in processing this request.';

const choice = (page: Page, name: string) => page.getByRole('radio', { name });

async function openSettings(page: Page, person = 'ben@demo.test'): Promise<void> {
  await signIn(page, person);
  await page.goto('/settings');
  await expect(page.getByRole('switch', { name: 'Announcements' })).toBeEnabled();
}

/** Ann works for several organisations and has to name one. */
async function openSettingsAsAnn(page: Page): Promise<void> {
  await page.goto('/login?returnUrl=/settings');
  await sendSignIn(page, 'ann@demo.test');
  await chooseDemoHomes(page);
  await expect(page).toHaveURL('/settings');
}

test('a language that can’t be loaded leaves the old one, and can be tried again', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  await openSettings(page);
  await button(page, 'Language').click();
  await choice(page, 'Thai').click();
  await answer(page, 'Change the language to Thai', 'Cancel');
  await expect(choice(page, 'English')).toBeChecked();

  await control.next('AppSettingsLocale', { fail: 500 });
  await choice(page, 'Thai').click();
  await answer(page, 'Change the language to Thai');
  await answer(page, GENERIC);
  await expect(choice(page, 'English')).toBeChecked();

  await choice(page, 'Thai').click();
  await answer(page, 'Change the language to Thai');
  await expect(page).toHaveURL('/settings');
  await expect(button(page, '[th] Language ไทย')).toBeVisible();
  await page.reload();
  await expect(button(page, '[th] Language ไทย')).toBeVisible();
});

test('another organisation is entered whole or not at all', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  await Phone.around(page, 'android');
  await openSettingsAsAnn(page);
  await button(page, 'Demo Homes').click();
  await choice(page, 'Mini Homes').click();
  await button(page, 'Sign in').click();
  await answer(page, 'Please enter your password');
  await field(page, 'Password').fill('wrong');
  await page.keyboard.press('Enter');
  await answer(page, 'The e-mail or the password is not right.');
  await expect(field(page, 'Password')).toHaveValue('wrong');

  await field(page, 'Password').fill(PASSWORD);
  for (const endpoint of ['UnRegisterFirebaseToken', 'AppSettingsLocale']) {
    await control.next(endpoint, { fail: 500 });
    await button(page, 'Sign in').click();
    await answer(page, GENERIC);
  }
  await page.goto('/settings');
  await expect(button(page, 'Demo Homes')).toBeVisible();

  await button(page, 'Demo Homes').click();
  await choice(page, 'Mini Homes').click();
  await field(page, 'Password').fill(PASSWORD);
  await button(page, 'Sign in').click();
  await expect(page).toHaveURL('/settings');
  await expect(button(page, 'Mini Homes')).toBeVisible();
  await expect
    .poll(() => lastSent(control, 'AgentList'))
    .toMatchObject({ OrgName: 'MINI', OrgDisplayName: 'Mini Homes' });
  // Push messages follow the user, also back after the change that failed.
  const organisations = async (endpoint: string) =>
    (await control.log(endpoint)).map(({ body }) => body['OrgName']);
  expect(await organisations('UnRegisterFirebaseToken')).toEqual(['DEMO', 'DEMO', 'DEMO']);
  await expect
    .poll(async () => (await organisations('RegisterFirebaseToken')).slice(-2))
    .toEqual(['DEMO', 'MINI']);
  await page.reload();
  await expect(button(page, 'Mini Homes')).toBeVisible();
});

test('a changed password keeps the user signed in', async ({ page, control }) => {
  await openSettings(page);
  await button(page, 'Change password').click();
  const save = button(page, 'Save');
  await field(page, 'Current password').fill('wrong');
  await field(page, 'New Password').fill('Better-22');
  await field(page, 'Confirm Password').fill('Better-2');
  await page.keyboard.press('Tab');
  await expect(page.getByText('Passwords do not match')).toBeVisible();
  await expect(save).toBeDisabled();
  await field(page, 'Confirm Password').fill('Better-22');
  // As slow as a finger: the button must stay under it while the warning disappears.
  await save.click({ delay: 200 });
  await answer(page, 'The current password is not right.');
  await field(page, 'Current password').fill(PASSWORD);
  await page.keyboard.press('Enter');
  await expect(page.getByText('Your password is changed.')).toBeVisible();
  await expect(page).toHaveURL('/settings');
  expect(await control.log('ChangePassword')).toHaveLength(2);

  // The old token has ended.
  await page.reload();
  await expect(page.getByRole('switch', { name: 'Announcements' })).toBeEnabled();
});

test('push notices can be changed once they were read, project by project', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  await signIn(page, 'ben@demo.test');
  await control.next('GetNotificationSettings', { fail: 500 });
  await page.goto('/settings');
  await answer(page, GENERIC);
  await expect(page.getByRole('switch')).toHaveCount(0);
  await button(page, 'Reload').click();

  const projects = button(page, 'Projects for push notifications');
  await projects.click();
  // What a search hides keeps its tick, or the lack of one.
  await page.getByRole('option', { name: 'Harbour One' }).click();
  await page.getByRole('searchbox').fill('Quay');
  await page.getByRole('option', { name: 'Quay Two' }).click();
  await button(page, 'Save').click();
  await expect(projects).toBeVisible();
  const saved = () => lastSent(control, 'SetNotificationSettings');
  await expect.poll(async () => (await saved())?.['Property']).toHaveLength(2);

  await page.getByRole('switch', { name: 'Alerts' }).click();
  await expect(projects).toBeEnabled();
  await page.getByRole('switch', { name: 'Announcements' }).click();
  await expect(projects).toBeDisabled();
  await expect(page.getByText('You will receive no push notifications.')).toBeVisible();
  await expect
    .poll(saved)
    .toMatchObject({ DisableAlerts: true, DisableAnnouncements: true, Property: [] });
});

test('push notices can be switched by a user without projects', async ({ page, control }) => {
  await control.next('AccessProperties', { reply: { PropertyList: null }, times: 9 });
  await openSettings(page);
  await button(page, 'Projects for push notifications').click();
  await expect(page.getByRole('checkbox', { name: 'Select' })).toBeVisible();
  await button(page, 'Close').click();
  await page.getByRole('switch', { name: 'Alerts' }).click();
  const saved = () => lastSent(control, 'SetNotificationSettings');
  await expect.poll(saved).toMatchObject({ DisableAlerts: true });
});

test.describe('the profile picture', () => {
  const picture = (page: Page) => page.locator('app-profile img');
  const file = (size: number) => ({
    name: 'me.png',
    mimeType: 'image/png',
    buffer: Buffer.alloc(size),
  });

  test('comes from a file of at most 8 MB', async ({ page, control }) => {
    await openSettings(page);
    await button(page, 'My profile').click();
    const chooser = page.getByLabel('Choose a picture');
    await chooser.setInputFiles(file(8 * 1024 * 1024 + 1));
    await answer(page, 'The picture is too large.');
    expect(await control.log('UploadProfilePhoto')).toHaveLength(0);
    await chooser.setInputFiles(file(8 * 1024 * 1024));
    await expect(picture(page)).toHaveAttribute('src', /\/media\//);
  });

  test('comes from the camera of a phone', async ({ page, control }) => {
    const phone = await Phone.around(page, 'android');
    await page.route('**/_capacitor_file_/**', (route) =>
      route.fulfill({ body: 'picture', contentType: 'image/jpeg' }),
    );
    await openSettings(page);
    await button(page, 'My profile').click();
    await button(page, 'Choose a picture').click();
    await button(page, 'Camera').click();
    await expect(picture(page)).toHaveAttribute('src', /\/media\//);
    expect(phone.askedFor('Camera', 'getPhoto')).toMatchObject([{ source: 'CAMERA' }]);
    expect(await control.log('UploadProfilePhoto')).toHaveLength(1);
  });
});

test(
  'the profile shows the name also when that comes late',
  { tag: '@phone' },
  async ({ page, control }) => {
    await control.next('IsOnline', { pending: true });
    await signIn(page, 'ben@demo.test', '/settings');
    await button(page, 'My profile').click();
    const profile = page.locator('app-profile');
    await expect(profile).toContainText('ben@demo.test');
    await expect(profile).not.toContainText('Ben Tan');
    await control.release('IsOnline');
    await expect(profile).toContainText('Ben Tan');
  },
);

test('the deletion of an account is asked for once', async ({ page, control }) => {
  await openSettings(page);
  await button(page, 'My profile').click();
  await button(page, 'Delete account').click();
  await answer(page, 'This cannot be undone.', 'Confirm');
  await expect(page.getByText('You have asked for the deletion of this account.')).toBeVisible();
  expect(await control.log('sendEmailDeleteAccount')).toHaveLength(1);

  // The device remembers it for the next sign-in.
  await expect.poll(() => stored(page)).toHaveProperty('DeleteAccountSentOrgs', ['DEMO']);
  await page.goto('/settings');
  await button(page, 'Sign out').click();
  await answer(page, 'Do you want to sign out?');
  await expect(page).toHaveURL('/login');
  await openSettings(page);
  await button(page, 'My profile').click();
  await expect(page.getByText('You have asked for the deletion of this account.')).toBeVisible();
  await expect(button(page, 'Delete account')).toHaveAttribute('inert');
});

test('an e-mail signature is text, and the rest of its record stays as others have saved it', async ({
  page,
  control,
}) => {
  await openSettings(page);
  await control.next('GetEmailSettings', { reply: { Code: '1', Message: 'Not now.' } });
  await button(page, 'E-mail signature').click();
  await answer(page, 'Not now.');
  await expect(button(page, 'Edit')).toBeHidden();
  const EmailSetting = { Signature: 'Changed since', ReplyTo: 'old@demo.test' };
  await control.next('GetEmailSettings', { reply: { EmailSetting } });
  await button(page, 'Reload').click();
  await expect(page.getByText('Changed since')).toBeVisible();

  await button(page, 'Edit').click();
  const editor = field(page, 'E-mail signature');
  await expect(editor).toHaveValue('Ben Tan\nben@demo.test');
  await editor.fill('Ben <b>Tan</b>\nSales');
  await button(page, 'Close').click();
  await answer(page, 'Close anyway?', 'Cancel');
  await control.next('SetEmailSettings', { reply: { Code: '1', Message: 'Not saved.' } });
  await button(page, 'Save').click();
  await answer(page, 'Not saved.');
  await expect(editor).toHaveValue('Ben <b>Tan</b>\nSales');
  const changed = { Signature: null, ReplyTo: 'sales@demo.test' };
  await control.next('GetEmailSettings', { reply: { EmailSetting: changed } });
  await button(page, 'Save').click();
  await answer(page, 'Somebody else has changed this', 'Mine');
  await expect(editor).toBeHidden();
  await expect(page.getByText('Ben <b>Tan</b>')).toBeVisible();
  const sent = (await control.log('SetEmailSettings')).at(-1);
  expect(sent?.body['EmailSetting']).toEqual({
    Signature: 'Ben <b>Tan</b>\nSales',
    ReplyTo: 'sales@demo.test',
  });
});

test('signing out ends at the sign-in page, for good', async ({ page }) => {
  await openSettings(page);
  await button(page, 'Sign out').click();
  await answer(page, 'Do you want to sign out?', 'Cancel');
  await button(page, 'Sign out').click();
  await answer(page, 'Do you want to sign out?');
  await expect(page).toHaveURL('/login');
  await page.goto('/settings');
  await expect(page).toHaveURL(/\/login/);
});

test(
  'a page that the browser restores after the sign-out shows nothing, and reloads',
  { tag: '@phone' },
  async ({ page, context }) => {
    await openSettings(page);
    const restore = () =>
      page.evaluate(() => {
        for (const type of ['pagehide', 'pageshow'])
          dispatchEvent(new PageTransitionEvent(type, { persisted: true }));
      });
    await restore();
    await expect(page.locator('html')).toHaveCSS('opacity', '1');

    const other = await context.newPage();
    await other.goto('/settings');
    await button(other, 'Sign out').click();
    await answer(other, 'Do you want to sign out?');
    await expect(other).toHaveURL('/login');
    await restore();
    await expect(page).toHaveURL(/\/login/);
  },
);
