import type { Route } from '@playwright/test';
import { expect, test } from './fixture';
import { nextReply } from './screen';
import { signIn } from './session';
import { stored } from './stored';

test('a plain request carries its own fields and the signed-in user', async ({ page, control }) => {
  // The role is known only once the agents have come.
  await Promise.all([nextReply(page, 'AgentList'), signIn(page, 'ben@demo.test', '/settings')]);
  await page.getByRole('switch', { name: 'Alerts' }).click();
  await expect.poll(() => control.log('SetNotificationSettings')).toHaveLength(1);
  const [request] = await control.log('SetNotificationSettings');
  expect(request?.headers['content-type']).toBe('Application/Json');
  expect(request?.body).toEqual({
    DisableAlerts: true,
    DisableAnnouncements: false,
    Property: [],

    UserName: 'ben@demo.test',
    Password: '***', // the log's mark for a secret
    OrgName: 'DEMO',
    OrgDisplayName: 'Demo Homes',
    Identifier: expect.stringMatching(/\S/),
    DeviceType: 2,
    DeviceOs: 2,
    Ver: '8832',
    Language: 0,
    Role: 2,
    IsManager: false,
  });
});

test.describe('an updated app starts, says what is wrong and loses nothing', () => {
  const troubles: Record<string, (route: Route) => unknown> = {
    'never answers': () => undefined,
    'is gone': (route) => route.abort(),
    'answers rubbish': (route) => route.fulfill({ body: '<html>Welcome to our network</html>' }),
  };
  for (const [trouble, answer] of Object.entries(troubles))
    test(`when the service ${trouble}`, async ({ page, expectedErrors }) => {
      expectedErrors.push(/Failed to load resource|Http failure/);
      await signIn(page, 'ben@demo.test');
      await page.route('**/820/api/**', answer);
      await page.route('**/settings.json', (route) =>
        route.fulfill({ json: { appVersion: 'next', TIME_OUT: 1 } }),
      );
      await page.goto('/settings.json'); // the app is closed
      const before = await stored(page);
      expect(before).toMatchObject({ AppVersion: '8832', User: { UserName: 'ben@demo.test' } });

      await page.goto('/settings');
      await expect(page.getByRole('alertdialog')).toContainText(
        'There was an error in processing this request.',
      );
      await expect(page.locator('ion-title').getByText('Settings')).toBeVisible();
      expect(await stored(page)).toEqual(before);
    });
});
