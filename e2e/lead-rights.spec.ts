import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { press } from './forms';
import { leadCards } from './lead-cards';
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

test('the dashboard suggests no new lead to that user', { tag: '@phone' }, async ({ page }) => {
  await page.goto('/home');
  await button(page, 'Next project').click();
  await expect(page.getByText('Leads that are assigned to you appear here.')).toBeVisible();
  await expect(button(page, 'Add new lead')).toHaveCount(0);
});

test('a completed task still moves its lead', { tag: '@phone' }, async ({ page }) => {
  await page.goto(`/lead-management/lead-detail/${idOf('lead', 1)}`);
  await page.getByRole('checkbox', { name: 'Mark as done' }).first().click();
  await expect(modal(page).locator('ion-checkbox')).toHaveText([/Move the lead/]);
  await modal(page).getByRole('checkbox').click();
  await press(modal(page), 'Save');
  await expect(page.locator('app-lead-header .standing')).toContainText(/negotiation/i);
});
