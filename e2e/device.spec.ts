import { expect, test } from './fixture';
import { Phone } from './phone';
import { answer, button } from './screen';
import { BEN, sendSignIn, signIn } from './session';

const lead = { DeepLink: 'LEAD_DETAIL', DeepLinkParam: "{'LeadId':'abc'}" };

test('push messages reach the device, and open what they name', async ({ page, control }) => {
  const phone = await Phone.around(page, 'android');
  const tokens = () => phone.askedFor('FirebaseMessaging', 'getToken');
  const registered = async () => (await control.log('RegisterFirebaseToken')).length;
  await page.goto('/notifications');
  await expect.poll(tokens).toHaveLength(1);
  await sendSignIn(page, BEN);
  await expect.poll(registered).toBe(1);
  await page.goto('/settings');
  await expect.poll(tokens).toHaveLength(2);
  expect(await registered()).toBe(1);
  await phone.tell('FirebaseMessaging', 'tokenReceived', { token: 'renewed' });
  await expect.poll(registered).toBe(2);

  const body = 'A lead was assigned to you.';
  await phone.tell('FirebaseMessaging', 'notificationReceived', {
    notification: { body, data: lead },
  });
  await expect(page.getByText(body)).toBeVisible();
  await expect(page).toHaveURL('/settings');

  await phone.tell('FirebaseMessaging', 'notificationActionPerformed', {
    notification: { body, data: lead },
  });
  await expect(page).toHaveURL('/lead-management/lead-detail/abc');
});

test('the app runs on a phone without Firebase', { tag: '@phone' }, async ({ page }) => {
  const phone = await Phone.around(page, 'ios', {
    FirebaseCrashlytics: null,
    FirebaseMessaging: { getToken: () => Promise.reject(new Error('Firebase is missing')) },
  });
  await signIn(page, BEN, '/settings');
  await expect.poll(() => phone.askedFor('FirebaseMessaging', 'getToken')).toHaveLength(1);
  await button(page, 'Sign out').click();
  await answer(page, 'Do you want to sign out?');
  await expect(page).toHaveURL('/login');
});

test('a phone catches up when its network is back, and a short loss costs nothing', async ({
  page,
}) => {
  const phone = await Phone.around(page, 'android', {
    Network: { getStatus: () => ({ connected: false, connectionType: 'none' }) },
  });
  await page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { value: false }));
  await page.goto('/');
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('Please check your internet connection.');
  await alert.getByRole('button', { name: 'OK' }).click();
  await expect.poll(() => phone.askedFor('App', 'exitApp')).toHaveLength(1);
  await expect(alert).toHaveCount(0);
  expect(phone.askedFor('SplashScreen', 'hide')).toHaveLength(1);
  expect(phone.askedFor('FirebaseMessaging', 'getToken')).toHaveLength(0);

  await phone.tell('Network', 'networkStatusChange', { connected: true });
  await expect.poll(() => phone.askedFor('FirebaseMessaging', 'getToken')).toHaveLength(1);
  await phone.tell('Network', 'networkStatusChange', { connected: false });
  await expect(alert).toBeVisible();
  await phone.tell('Network', 'networkStatusChange', { connected: true });
  await expect(alert).toBeHidden();
  await phone.tell('Network', 'networkStatusChange', { connected: false });
  await alert.getByRole('button', { name: 'OK' }).click();
  await expect(alert).toBeHidden();
  expect(phone.askedFor('App', 'exitApp')).toHaveLength(1);
});
