import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { press } from './forms';
import { leadCards } from './lead-cards';
import { sentTo } from './organisation';
import { button, modal } from './screen';
import { Finger } from './touch';

// In her organisation nobody may create, change, assign or delete leads.
test.use({ user: 'hana@view.test' });

test('a user who may only read leads is offered no change', { tag: '@phone' }, async ({ page }) => {
  const card = leadCards(page).first();
  /** Rests a finger on the first card for a second, moves it a little, and lifts it. */
  const press = async () => {
    const finger = await Finger.down(page, card);
    await page.clock.runFor(1000);
    await finger.moveBy({ x: 40 });
    await expect(page.locator('#shadowElement')).toBeHidden();
    await finger.up();
  };
  await page.clock.install();
  await page.goto('/lead-management');
  await expect(card).toBeVisible();
  await expect(button(page, 'More')).toHaveCount(0);
  await press();
  await expect(page.getByText('Selected')).toBeHidden();

  await page.goto('/lead-management');
  await button(page, 'Choose a view').click();
  await page.getByRole('radio', { name: 'Pipeline view' }).click();
  await expect(page.getByRole('region', { name: 'New' })).toBeVisible();
  await page.clock.runFor(2000);
  await press();

  await card.click();
  const standing = page.locator('app-lead-header .standing');
  await expect(standing).toHaveText(/\w/);
  await expect(standing.getByRole('button')).toHaveCount(0);
});

test('a completed task leaves its lead as it is', { tag: '@phone' }, async ({ page, control }) => {
  await page.goto(`/lead-management/lead-detail/${idOf('lead', 1)}`);
  const standing = page.locator('app-lead-header .standing');
  await expect(standing).toHaveText(/\w/);
  const before = (await standing.textContent()) ?? '';
  await page.getByRole('checkbox', { name: 'Mark as done' }).first().click();
  await expect(modal(page)).toContainText('How did it go?');
  await expect(modal(page).locator('app-remark-field')).toBeVisible();
  await expect(modal(page).locator('ion-checkbox, app-status-chips, h2')).toHaveCount(0);
  await press(modal(page), 'Save');
  await expect(page.locator('ion-modal')).toHaveCount(0);
  expect(await sentTo(control, 'MarkTaskComplete')).toHaveLength(1);
  await expect(standing).toHaveText(before);
});
