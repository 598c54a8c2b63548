import type { BrowserContext, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { field } from './forms';
import { Phone } from './phone';
import { alertOf, answer, button, lookAway, NO_REPLY } from './screen';
import { ANN, BEN, chooseDemoHomes, PASSWORD, sendSignIn, signInAndSync } from './session';

/** Browsers repeat a request by themselves when its connection drops. */
const LOST = { fail: 0, times: 9 };

const nameField = (page: Page) => page.getByRole('textbox', { name: 'E-mail' });
const passwordField = (page: Page) => page.getByRole('textbox', { name: 'Password' });

/** From the sign-in page, wherever it leads. */
async function signIn(page: Page, name: string, password = PASSWORD): Promise<void> {
  await page.goto('/login');
  await sendSignIn(page, name, password);
}

test('the keyboard alone leads to the address that was asked for', async ({ page, control }) => {
  await page.goto('/lead-management?stage=2');
  await nameField(page).focus();
  await page.keyboard.type(' ann@demo.test');
  await page.keyboard.press('Tab');
  await page.keyboard.type(PASSWORD);
  await page.keyboard.press('Enter');
  await expect(alertOf(page)).toContainText('Please choose an organisation.');
  await expect(alertOf(page).getByRole('button')).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(alertOf(page)).toBeHidden();
  await expect(passwordField(page)).toBeFocused();
  await expect(page.getByRole('button', { name: 'Organisation' })).toBeVisible();

  // Nothing is sent before an organisation is chosen.
  await page.keyboard.press('Enter');
  for (const key of ['Shift+Tab', 'Shift+Tab', 'Enter']) await page.keyboard.press(key);
  await expect(page.getByRole('radio', { name: 'Demo Homes' })).toBeFocused();
  await page.keyboard.press('Space');
  await expect(page.getByRole('button', { name: 'Organisation, Demo Homes' })).toBeFocused();
  for (const key of ['Tab', 'Enter']) await page.keyboard.press(key);

  await expect(page).toHaveURL('/lead-management?stage=2');
  const requests = await control.log('authenticate');
  expect(requests).toHaveLength(2);
  expect(requests[1]?.body).toMatchObject({ UserName: 'ann@demo.test', OrgName: 'DEMO' });
});

test(
  'the organisations of one account don’t keep another out',
  { tag: '@phone' },
  async ({ page, control }) => {
    const Value = 'Mini Homes Property Development (Singapore) Pte Ltd';
    await control.next('authenticate', { reply: { Custom: [{ Key: 'MINI', Value }] } });
    await signIn(page, ANN);
    await answer(page, 'Please choose an organisation.');
    await page.getByRole('button', { name: 'Organisation' }).press('Enter');
    await page.getByRole('radio', { name: 'Mini Homes' }).click();
    await expect(button(page, 'Sign in')).toBeInViewport({ ratio: 1 });
    // As a password manager does.
    await nameField(page).fill(ANN);
    await expect(page.getByRole('button', { name: 'Organisation, Mini Homes' })).toBeVisible();
    await sendSignIn(page, BEN);
    await expect(page).toHaveURL('/home');
  },
);

test.describe('a refused sign-in says why and keeps what was typed', () => {
  for (const { title, user, password, fail, says } of [
    {
      title: 'wrong password',
      password: 'wrong',
      says: 'The e-mail or the password is not right.',
    },
    {
      title: 'unknown user',
      user: 'x@demo.test',
      says: 'The e-mail or the password is not right.',
    },
    { title: 'no connection', fail: LOST, says: 'Login Failed' },
    { title: 'broken service', fail: { fail: 500 }, says: 'Login Failed' },
    { title: 'no password', password: '', says: 'Please enter your password.' },
    { title: 'no address', user: 'ben', says: 'Please enter your e-mail address.' },
  ])
    test(title, async ({ page, control, expectedErrors }) => {
      expectedErrors.push(NO_REPLY);
      if (fail) await control.next('authenticate', fail);
      await signIn(page, user ?? 'ben@demo.test', password);
      await answer(page, says);
      await expect(nameField(page)).toHaveValue(user ?? 'ben@demo.test');
      await expect(passwordField(page)).toHaveValue(password ?? PASSWORD);
      await expect(page).toHaveURL('/login');
    });
});

test('a service that hangs gives the form back', async ({ page, control }) => {
  await page.clock.install();
  await control.next('authenticate', { pending: true });
  await signIn(page, 'ben@demo.test');
  await expect.poll(() => control.log('authenticate')).toHaveLength(1);
  await page.clock.fastForward(121_000);
  await answer(page, 'Login Failed');
  await expect(passwordField(page)).toHaveValue(PASSWORD);
});

test('several quick taps sign in once', async ({ page, control }) => {
  await control.next('authenticate', { pending: true });
  await signIn(page, 'ben@demo.test');
  await page.keyboard.press('Enter');
  await nameField(page).press('Enter');
  await control.release('authenticate');
  await expect(page).toHaveURL('/home');
  expect(await control.log('authenticate')).toHaveLength(1);
});

test('without the texts of the app nobody is signed in', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  await control.next('AppSettingsLocale', { fail: 500 });
  await signIn(page, 'ben@demo.test');
  await answer(page, 'There was an error in processing this request.');
  await control.next('AppSettingsLocale', { reply: { Error: { Message: 'Closed until nine.' } } });
  await nameField(page).press('Enter');
  await answer(page, 'Closed until nine.');
  await page.goto('/project-list');
  await expect(page).toHaveURL(/\/login\?returnUrl=/);
});

test.describe('from the agent portal', () => {
  test('the token signs in, whatever the code, and opens the project that the link names', async ({
    page,
    control,
  }) => {
    const lindenCourt = idOf('project', 4);
    await control.next('authenticatejwt', { reply: { Code: '300' } });
    await page.goto(`/?access_token=portal-demo&lang=th&id=${lindenCourt}`);
    await expect(page).toHaveURL(`/project-detail/${lindenCourt}`);
    await page.goBack();
    await expect(page).toHaveURL('/project-list');
    // Only users of the portal have it.
    const marketplace = page.getByRole('button', { name: '[th] Marketplace' });
    await expect(marketplace).toBeVisible();
    await page.reload();
    await expect(marketplace).toBeVisible();
  });

  for (const [what, reply] of [
    ['refused', { reply: { Token: 'junk' } }],
    [
      'refused as a lost sign-in',
      { reply: { Code: '10', Message: 'It did not recognise you.', Token: 'junk' } },
    ],
    ['never answered', LOST],
  ] as const)
    test(`a stranger’s token that is ${what} signs nobody out`, async ({
      page,
      control,
      expectedErrors,
    }) => {
      expectedErrors.push(NO_REPLY);
      await signInAndSync(page, control, 'ben@demo.test');
      await control.next('authenticatejwt', reply);
      await page.goto('/settings?access_token=junk');
      await expect(page).toHaveURL('/settings');
      await answer(page, what === 'never answered' ? 'There was an error' : 'did not recognise');
      await expect(page.getByRole('button', { name: /^Language/ })).toBeVisible();
      await page.reload();
      await expect(page).toHaveURL('/settings');
    });

  test.describe('a second link', { tag: '@phone' }, () => {
    const marketplace = (page: Page) => page.getByRole('button', { name: 'Marketplace' });

    test.beforeEach(async ({ page }) => {
      await page.goto('/?access_token=portal-demo');
      await expect(marketplace(page)).toBeVisible();
      await page.goto('/lead-management/lead-generate');
      await field(page, 'Name').fill('Dana');
    });

    /** Opens it in a tab of its own. */
    async function openLink(context: BrowserContext): Promise<Page> {
      const tab = await context.newPage();
      await tab.goto('/?access_token=portal-demo');
      return tab;
    }

    async function returnTo(page: Page): Promise<void> {
      await lookAway(page, true);
      await lookAway(page, false);
    }

    test('leaves what is typed in the first tab, unless it is another person’s', async ({
      page,
      context,
      control,
    }) => {
      await expect(marketplace(await openLink(context))).toBeVisible();
      await returnTo(page);
      await expect(page.locator('html')).toHaveCSS('opacity', '1');
      await expect(field(page, 'Name')).toHaveValue('Dana');

      const data = { UserName: BEN, Password: PASSWORD, OrgName: 'DEMO', Ver: '1' };
      const response = await page.request.post('/820/api/authenticate', { data });
      const { Token } = (await response.json()) as { Token: string };
      await control.next('authenticatejwt', { reply: { UserName: BEN, Token } });
      await expect(marketplace(await openLink(context))).toBeVisible();
      await returnTo(page);
      await expect(field(page, 'Name')).toHaveValue('');
    });

    test('stays signed in when the first tab still tells that the old sign-in has expired', async ({
      page,
      context,
      control,
    }) => {
      await control.next('LeadList', { reply: { Code: '10' } });
      await page.goto('/lead-management');
      await expect(alertOf(page)).toContainText('Authentication failed');
      await expect(marketplace(await openLink(context))).toBeVisible();
      await answer(page, 'Authentication failed');
      await button(page, 'Reload').click();
      await expect(page.locator('app-lead-list-item').first()).toBeVisible();
    });

    test('that fails signs out: it may be another person’s', async ({
      page,
      context,
      control,
      expectedErrors,
    }) => {
      expectedErrors.push(NO_REPLY);
      await control.next('authenticatejwt', { fail: 401 });
      const tab = await openLink(context);
      await answer(tab, 'There was an error');
      await expect(nameField(tab)).toBeVisible();
      await returnTo(page);
      await expect(nameField(page)).toBeVisible();
    });

    test('that asks for a second factor asks in both tabs, until one does without', async ({
      page,
      context,
    }) => {
      await context.route('**/authenticatejwt', async (route) => {
        const response = await route.fetch();
        const reply = (await response.json()) as object;
        await route.fulfill({ response, json: { ...reply, Code: '21' } });
      });
      const code = (tab: Page) => tab.getByRole('textbox', { name: 'authenticator app 1' });
      await expect(code(await openLink(context))).toBeVisible();
      await returnTo(page);
      await expect(code(page)).toBeVisible();
      await context.unroute('**/authenticatejwt');
      await expect(marketplace(await openLink(context))).toBeVisible();
      await returnTo(page);
      await expect(marketplace(page)).toBeVisible();
    });
  });

  test('a refused token leaves the form', async ({ page }) => {
    await page.goto('/?access_token=portal-bad');
    await answer(page, 'The portal did not recognise you.');
    await nameField(page).fill('ben@demo.test');
    await passwordField(page).fill(PASSWORD);
    await page.keyboard.press('Enter');
    await expect(page).toHaveURL('/home');
  });
});

test('a prospect signs in without an account, and staff by the form', async ({ page, control }) => {
  await page.route('**/settings.json', (route) => route.fulfill({ json: { ORG_CODE: 'DEMO' } }));
  await control.next('IsProspectModeEnabled', { reply: { Value: '0' } });
  await page.goto('/');
  await expect(nameField(page)).toBeVisible();
  await control.next('IsProspectModeEnabled', { reply: { Value: 1 } });
  await page.goto('/');
  await expect(page).toHaveURL('/project-list');
  const [lists] = await control.log('AppSettingsLocale');
  expect(lists?.body).toMatchObject({ UserType: 4, OrgName: 'DEMO' });
  expect(lists?.body).not.toHaveProperty('UserName');
  await page.goto('/settings');
  await expect(page.getByRole('button', { name: /^Language/ })).toBeVisible();
  await expect(page.locator('.custom-loading')).toBeHidden();
  expect(await control.log('AccessProperties'), 'the push settings are not read').toEqual([]);

  await page.goto('/settings?lang=th');
  await expect(page.getByRole('button', { name: '[th] Language' })).toBeVisible();

  // Where a link that was opened twice may end: the other tab has let the prospect in meanwhile.
  await page.goto('/login?returnUrl=%2Fsettings');
  await expect(page).toHaveURL('/settings');

  await control.next('authenticate', { reply: { Language: null } });
  await signIn(page, 'ben@demo.test');
  await expect(page).toHaveURL('/home?refresh=true');
  const staff = (await control.log('AppSettingsLocale')).at(-1);
  expect(staff?.body).toMatchObject({ UserName: 'ben@demo.test', OrgName: 'DEMO' });
  expect(staff?.body).not.toHaveProperty('UserType');
});

test.describe('the second factor', () => {
  const box = (page: Page, place: number) =>
    page.getByRole('textbox', { name: `authenticator app ${place}` });
  const refusal = 'The code is not right. Please try again.';

  test('before it no data of the organisation is loaded, and no reload skips it', async ({
    page,
    control,
  }) => {
    await page.goto('/lead-management');
    await sendSignIn(page, 'dee@safe.test');
    await expect(box(page, 1)).toBeVisible();
    await page.goto('/lead-management');
    await expect(box(page, 1)).toBeFocused();
    await page.keyboard.type('123456');
    await expect(page).toHaveURL('/lead-management');
    const asked = (await control.log('')).map(({ endpoint }) => endpoint);
    const before = new Set(asked.slice(0, asked.indexOf('Validate2FA')));
    expect([...before]).toEqual(['LoginLocale', 'authenticate', 'AppSettingsLocale']);
  });

  test('a wrong code is refused, a right one opens the app', async ({ page, control }) => {
    await signIn(page, 'dee@safe.test');
    await expect(box(page, 1)).toBeFocused();
    await page.keyboard.type('123457');
    await expect(page.getByText(refusal)).toBeVisible();
    await expect(box(page, 1)).toBeFocused();
    await page.keyboard.type('123456');
    await expect(page.getByRole('dialog')).toBeHidden();
    expect(await control.log('Validate2FA')).toHaveLength(2);
    await expect(page).toHaveURL('/home');
  });

  test('a code that is filled in spreads over the boxes', { tag: '@phone' }, async ({ page }) => {
    await signIn(page, 'dee@safe.test');
    await box(page, 1).fill('123456');
    await expect(page.getByRole('dialog')).toBeHidden();
  });

  test(
    'another organisation that wants it is entered after it',
    { tag: '@phone' },
    async ({ page }) => {
      await page.goto('/login?returnUrl=/settings');
      await sendSignIn(page, ANN);
      await chooseDemoHomes(page);
      await page.getByRole('button', { name: 'Demo Homes' }).click();
      await page.route('**/authenticate', async (route) => {
        const response = await route.fetch();
        const reply = (await response.json()) as object;
        await route.fulfill({ response, json: { ...reply, Code: 21 } });
      });
      await page.getByRole('radio', { name: 'Mini Homes' }).click();
      await passwordField(page).fill(PASSWORD);
      await page.getByRole('button', { name: 'Sign in' }).click();
      await expect(box(page, 1)).toBeFocused();
      await expect(page).toHaveURL('/login');
      await page.keyboard.type('123456');
      await expect(page).not.toHaveURL(/login/);
      await page.goto('/settings');
      await expect(page.getByRole('button', { name: 'Mini Homes' })).toBeVisible();
    },
  );

  test('a user who gives up is signed out', async ({ page }) => {
    await signIn(page, 'dee@safe.test');
    await page.getByRole('button', { name: 'Close' }).click();
    await answer(page, 'Close anyway?', 'Cancel');
    await expect(box(page, 1)).toBeVisible();
    await page.getByRole('button', { name: 'Close' }).click();
    await answer(page, 'Close anyway?');
    await expect(page).toHaveURL('/login');
  });

  test('a code counts in all tabs', { tag: '@desktop' }, async ({ page, context }) => {
    await signIn(page, 'dee@safe.test');
    await expect(box(page, 1)).toBeVisible();
    const [warned, waiting] = [await context.newPage(), await context.newPage()];
    for (const tab of [warned, waiting]) {
      await tab.goto('/settings');
      await expect(box(tab, 1)).toBeVisible();
    }
    await button(warned, 'Close').click();
    await expect(alertOf(warned)).toContainText('Close anyway?');
    await box(page, 1).fill('123456');
    await expect(page).toHaveURL('/home');
    await answer(warned, 'Close anyway?');
    await button(waiting, 'Close').click();
    for (const tab of [warned, waiting]) await expect(tab).toHaveURL('/settings');
  });

  test('no modal below closes the question', async ({ page, control }) => {
    const phone = await Phone.around(page, 'android');
    await signInAndSync(page, control, 'ben@demo.test');
    await control.next('SyncSettings', { pending: true, reply: { Code: '21' } });
    await page.goto('/settings');
    await page.getByRole('button', { name: 'Projects for push notifications' }).click();
    await control.next('SetNotificationSettings', { pending: true });
    await page.getByRole('option', { name: 'Harbour One' }).click();
    await page.getByRole('button', { name: 'Save' }).click();
    await control.release('SyncSettings');
    await expect(box(page, 1)).toBeVisible();
    await expect(page.locator('ion-modal').last()).toHaveCSS('background-color', /^rgb\(/);

    await control.release('SetNotificationSettings');
    await expect(page.getByRole('option', { name: 'Harbour One' })).toHaveCount(0);
    await phone.pressBack();
    await box(page, 1).focus();
    await page.keyboard.type('123456');
    await expect(box(page, 1)).toBeHidden();
    await expect(page).toHaveURL('/settings');
  });

  test('the set-up leads through three steps', async ({ page, control }) => {
    await signIn(page, 'cho@safe.test');
    await page.getByRole('button', { name: 'Begin set-up' }).click();
    await page.getByRole('button', { name: 'Next' }).click();
    await expect(page.getByText('Norvale:cho@safe.test')).toBeVisible();
    await expect(button(page, 'Secret key')).toBeInViewport({ ratio: 1 });
    await page.getByRole('button', { name: 'Next' }).click();
    await expect(box(page, 1)).toBeFocused();
    await page.keyboard.type('123456');
    await expect(page.getByRole('dialog')).toBeHidden();
    expect(await control.log('Confirm2FA')).toHaveLength(1);
  });

  test('the set-up waits for the first sync when only that brings its record', async ({
    page,
    control,
  }) => {
    await control.next('authenticate', { reply: { TwoFactorConfig: null } });
    await control.next('SyncSettings', { reply: { Code: '0' } });
    await signIn(page, 'cho@safe.test');
    const setUp = page.getByRole('button', { name: 'Begin set-up' });
    await expect(setUp).toBeVisible();
    await expect(page).toHaveURL('/home');
    await page.reload();
    await expect(setUp).toBeVisible();
  });
});

test.describe('a forgotten password', () => {
  test('the mail is asked for, once the organisation is known', async ({ page, control }) => {
    await page.goto('/login');
    await page.getByRole('button', { name: 'Forgot password?' }).click();
    await expect(page).toHaveURL('/forgot-password');
    const submit = page.getByRole('button', { name: 'Submit' });
    await submit.click();
    await answer(page, 'Please enter your e-mail address.');
    await nameField(page).fill('nobody@demo.test');
    await submit.click();
    await answer(page, 'There is no account with this e-mail.');
    await nameField(page).fill('ann@demo.test');
    await submit.click();
    await answer(page, 'Your account belongs to several organisations.');
    await page.getByRole('button', { name: 'Organisation' }).press('Enter');
    await page.getByRole('radio', { name: 'Mini Homes' }).click();
    await submit.click();
    await expect(page.getByText('We have sent you a mail with a link.')).toBeVisible();
    const asked = (await control.log('passwordreset')).at(-1);
    expect(asked?.body).toEqual({ username: 'ann@demo.test', orgname: 'MINI', language: 0 });
    // Somebody who belongs to one organisation only.
    await nameField(page).fill('ben@demo.test');
    await submit.click();
    await expect
      .poll(async () => (await control.log('passwordreset')).at(-1)?.body)
      .toEqual({ username: 'ben@demo.test', orgname: null, language: 0 });
    await page.getByRole('button', { name: 'Back to sign-in' }).click();
    await expect(page).toHaveURL('/login');
  });

  test('the link of the mail sets a new one, until it expires', async ({ page, control }) => {
    await control.next('ResetPassword', {
      reply: { Code: '1', Error: { Message: 'The link has expired.' } },
    });
    await page.goto('/reset-password/some-id');
    const [first, again] = ['New Password', 'Confirm Password'].map((name) =>
      page.getByRole('textbox', { name }),
    );
    const submit = page.getByRole('button', { name: 'Submit' });
    await first!.fill('Better-2');
    await again!.fill('Better-3');
    await page.keyboard.press('Tab');
    await expect(page.getByText('Passwords do not match')).toBeVisible();
    await expect(submit).toBeDisabled();
    await again!.fill('Better-2');
    await submit.click();
    await answer(page, 'The link has expired.');
    await control.next('ResetPassword', {
      reply: { Code: '0', Message: 'Your password is changed.' },
    });
    await submit.click();
    await expect(page.getByText('Your password is changed.')).toBeVisible();
    await expect(page).toHaveURL('/login');
  });
});

test('a request for an account says what is missing', async ({ page, control, expectedErrors }) => {
  expectedErrors.push(NO_REPLY);
  await page.goto('/register');
  const submit = page.getByRole('button', { name: 'Submit' });
  await nameField(page).fill('eva@');
  await submit.click();
  await answer(page, 'Please enter your name.');
  await page.getByRole('textbox', { name: 'Name' }).fill('Eva');
  await submit.click();
  await answer(page, 'Please enter a valid e-mail address.');
  await nameField(page).fill('eva@agency.test');
  await submit.click();
  await answer(page, 'Please agree with the privacy policy first.');
  await page.getByRole('checkbox').click();
  await control.next('signup', LOST);
  await submit.click();
  await answer(page, 'Sign-in failed');
  await control.reset();
  await submit.click();
  await answer(page, 'Thank you.');
  const [sent] = await control.log('signup');
  expect(sent?.body).toEqual({
    Email: 'eva@agency.test',
    OrgName: null,
    Name: 'Eva',
    Mobile: null,
    RegNo: null,
    privacyPolicy: true,
  });
});
