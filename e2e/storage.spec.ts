import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { answer, button, leavePage } from './screen';
import { BEN, sendSignIn } from './session';
import { stored } from './stored';

/** Runs in the page, before the app: `loseDatabase` closes its connections, as phones do in the background. */
function followDatabase(): void {
  const connections: IDBDatabase[] = [];
  const { open } = IDBFactory.prototype;
  IDBFactory.prototype.open = function (...args) {
    const request = open.apply(this, args);
    request.addEventListener('success', () => connections.push(request.result));
    return request;
  };
  const loseDatabase = ({ isTold = false, comesBack = true }) => {
    for (const connection of connections) {
      connection.close();
      if (isTold) connection.dispatchEvent(new Event('close'));
    }
    if (!comesBack)
      IDBFactory.prototype.open = () => {
        throw new DOMException('Connection to Indexed Database server lost.', 'UnknownError');
      };
  };
  Object.assign(window, { loseDatabase });
}

async function signOut(page: Page): Promise<void> {
  await button(page, 'Sign out').click();
  await answer(page, /./);
  await expect(page).toHaveURL('/login');
}

test.describe('a lost database', () => {
  test.use({ user: BEN });
  test.beforeEach(async ({ page }) => {
    await page.addInitScript(followDatabase);
    await page.goto('/settings');
    await expect(button(page, 'My profile')).toBeVisible();
  });

  for (const isTold of [true, false])
    test(`is opened again, ${isTold ? 'with' : 'without'} a word from the browser`, async ({
      page,
    }) => {
      await page.evaluate(`loseDatabase({ isTold: ${isTold} })`);
      await button(page, 'My profile').click();
      await expect(page).toHaveURL('/profile');
      await leavePage(page);
      await signOut(page);
      expect(await stored(page)).not.toHaveProperty('auth-token');
    });

  test('that stays lost stops nobody, and is cleared of a user at the next start', async ({
    page,
  }) => {
    await page.evaluate('loseDatabase({ comesBack: false })');
    await button(page, 'My profile').click();
    await expect(page).toHaveURL('/profile');
    await leavePage(page);
    await signOut(page);
    await page.goto('/settings');
    await expect(page).toHaveURL('/login?returnUrl=%2Fsettings');
    await expect.poll(() => stored(page)).not.toHaveProperty('User');
  });
});

test.describe('a full device', () => {
  test('shows a new user what could be loaded', async ({ page }) => {
    await page.goto('/project-list');
    const session = await page.context().newCDPSession(page);
    await session.send('Storage.overrideQuotaForOrigin', {
      origin: new URL(page.url()).origin,
      quotaSize: 1,
    });
    await sendSignIn(page, BEN);
    await expect(page.getByText('Harbour One').first()).toBeVisible();
  });
});

test('without any storage the app can still be used', { tag: '@phone' }, async ({ page }) => {
  await page.addInitScript(() => {
    for (const name of ['indexedDB', 'localStorage', 'sessionStorage'])
      Object.defineProperty(window, name, {
        get: () => {
          throw new DOMException('refused', 'SecurityError');
        },
      });
  });
  await page.goto('/project-list');
  await expect(page.getByText('Please enable cookies')).toBeVisible();
  await sendSignIn(page, BEN);
  await expect(page.getByText('Harbour One').first()).toBeVisible();
  // The notice stays, and leaves the menu free.
  await button(page, 'menu').click();
  await expect(page.locator('#mobileMenu')).toBeVisible();
});
