import type { Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import {
  alertOf,
  answer,
  barriers,
  button,
  leavePage,
  loseReply,
  NO_REPLY,
  replyLate,
} from './screen';
import { ANN, BEN, storedSignIn } from './session';
import { chooseFromMenu, openUnitList, unitCards, unitId, unitPage } from './units';

test.use({ user: BEN });

const status = (page: Page) => page.locator('app-unit-details .status').first();
const header = (page: Page) => page.locator('app-unit-details ion-header');
const buyers = (page: Page) => page.locator('app-nv-unitinterest-list-item');

test('shows prices, discounts and add-ons', async ({ page, control }) => {
  await page.goto(unitPage('#08-01'));
  // S$737,000 less the launch discount of 1.75 %.
  await expect(page.locator('app-price-card')).toContainText(/724,102\.50\s*after 1.75% discount/);
  await expect(page.locator('app-unit-tags .nv-tag')).toHaveText([
    'Available',
    'Corner',
    'High ceiling',
  ]);
  await page.getByRole('heading', { name: '3 discounts available' }).click();
  await expect(page.getByText(/Launch \(.+\): 1.75%/)).toBeVisible();

  const addons = page.getByRole('heading', { name: '3 add-ons available' });
  await addons.click();
  await expect(page.getByText('Car park: ')).toBeVisible();
  await addons.click();
  await addons.click();
  expect(await control.log('loadAddonOptionsAndPreAssignedAddonItems')).toHaveLength(1);
  expect(await barriers(page, 'app-unit-details')).toEqual([]);
});

test(
  'a hold counts down, shows in the list of a colleague, and keeps her from the unit',
  { tag: '@phone' },
  async ({ page, browser, control }) => {
    const storageState = await storedSignIn(browser, control, ANN);
    const ann = await browser.newContext({ storageState });
    const [herList, herPage] = [await ann.newPage(), await ann.newPage()];
    await openUnitList(herList, 1);
    const card = unitCards(herList).filter({ hasText: '#20-01' });
    await expect(card).toContainText('Available');
    // So that she isn't notified of the hold.
    await herPage.routeWebSocket('**', () => undefined);
    await herPage.goto(unitPage('#20-01'));
    await expect(status(herPage)).toHaveText('Available');

    await page.goto(unitPage('#20-01'));
    await control.next('unitstatusupdate', { pending: true });
    await button(page, 'Hold unit').dblclick();
    await expect(status(page)).toHaveText('On hold');
    await replyLate(page, control, 'unitstatusupdate');
    await expect(page.getByText('This unit is on hold by you.')).toBeVisible();
    await expect(page.getByRole('timer')).toHaveText(/29m \d+s/);
    await expect(page.getByText('You can hold one more unit.')).toBeVisible();
    expect(await control.log('unitstatusupdate')).toHaveLength(1);

    await expect(card).toContainText(/On hold.*On hold until/s);
    await button(herPage, 'Hold unit').click();
    await answer(herPage, '#20-01 is not available any more.');

    await button(page, 'Release hold').click();
    await answer(page, 'Release this unit?');
    await expect(status(page)).toHaveText('Available');
    await expect(card).toContainText('Available');
    await ann.close();
  },
);

test(
  'a hold whose reply was lost is one’s own',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await control.socket({ refuse: true });
    await page.goto(unitPage('#20-01'));
    await loseReply(page, 'unitstatusupdate');
    await expect(button(page, 'Hold unit')).toBeVisible();
    // The page asks once it knows that there is no connection, but can't see yet that it has worked.
    await control.next('getunitdetails', { pending: true });
    const asked = page.waitForRequest('**/getunitdetails');
    await button(page, 'Hold unit').click();
    await asked;
    await answer(page, /./);
    await button(page, 'Hold unit').click();
    await expect(page.getByText('This unit is on hold by you.')).toBeVisible();
    await expect(alertOf(page)).toBeHidden();
  },
);

test(
  'the countdown follows the clock, and just ends',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.clock.install();
    await control.socket({ refuse: true });
    await page.goto(unitPage('#06-02'));
    await expect(page.getByRole('timer')).toHaveText(/It will be released in (2\d|30)m/);
    await expect(page.getByText('This unit is on hold by Ann Lee.')).toBeVisible();
    await expect(button(page, 'Sell / Reserve')).toBeDisabled();
    // Without a connection the page asks for the unit's status. The countdown doesn't depend on the answers.
    await control.next('getunitdetails', { pending: true, times: 99 });
    await page.clock.fastForward('20:00');
    await expect(page.getByRole('timer')).toHaveText(/in \dm/);
    await page.clock.fastForward('10:00');
    await expect(page.getByRole('timer')).toBeHidden();
  },
);

test('takes a unit back, releases it, and saves a remark', { tag: '@phone' }, async ({ page }) => {
  await page.goto(unitPage('#08-01'));
  await chooseFromMenu(header(page), 'Set as not released');
  await expect(status(page)).toHaveText('Not released');
  await expect(button(page, 'Sell / Reserve')).toBeHidden();
  await chooseFromMenu(header(page), 'Release unit');
  await answer(page, 'Release unit #08-01?');
  await expect(button(page, 'Hold unit')).toBeVisible();

  await chooseFromMenu(header(page), 'Add remarks');
  await page.getByRole('textbox').fill('Keys at the desk');
  await page
    .locator('ion-modal')
    .getByRole('button', { name: /Submit|Save/ })
    .click();
  await expect(page.locator('app-information-tab').getByText('Keys at the desk')).toBeVisible();
});

test('leads to a booking, or says why not', { tag: '@phone' }, async ({ page, control }) => {
  await page.goto(unitPage('#09-01'));
  await button(page, 'Sell / Reserve').click();
  await answer(page, 'This unit is kept for the show flat.');

  // A colleague takes the unit back while its page is open.
  const Fields = [
    { FieldName: 'Name', Value: '#07-01' },
    { FieldName: 'StatusId', Value: '441850000' },
  ];
  await control.socket({ refuse: true });
  await control.next('getunitdetails', { reply: { Unit: { Id: unitId('#07-01'), Fields } } });
  await page.goto(unitPage('#07-01'));
  await button(page, 'Sell / Reserve').click();
  await answer(page, '#07-01 is not released. Release it?');
  await expect(page.locator('app-price-card')).toBeVisible();
  await button(page, 'Sell / Reserve').click();
  await expect(page.locator('ion-modal.modal-large')).toBeVisible();

  await page.goto(unitPage('#20-06'));
  await button(page, 'View booking').click();
  await expect(page).toHaveURL(/booking-detail-view\/.+/);
});

test(
  'lists and deletes interests',
  { tag: '@phone' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await control.socket({ refuse: true });
    await control.next('getunitdetails', { fail: 500 });
    await page.goto(unitPage('#05-02'));
    await answer(page, 'The units could not be loaded.');
    // The page tries again by itself.
    await button(page, 'Unit interest (3)').click();
    await expect(page.getByRole('heading', { level: 2 })).toHaveText([
      '1st priority (2)',
      '2nd priority (1)',
    ]);
    await expect(button(page, 'Hold unit')).toBeHidden();
    expect(await barriers(page, 'app-unit-details')).toEqual([]);

    await chooseFromMenu(buyers(page).filter({ hasText: 'Mia Chua' }), 'Delete');
    // What was done without a reply shows all the same.
    await loseReply(page, 'DeleteUnitInterestItem');
    await answer(page, 'Delete this unit interest?');
    await answer(page, 'could not be deleted');
    await expect(buyers(page)).toHaveText([/Dana Koh/, /Omar Aziz/]);
    await expect(button(page, 'Unit interest (2)')).toHaveAttribute('aria-current', 'true');

    await control.next('GetUnitInterestDetail', { fail: 500 });
    await chooseFromMenu(buyers(page).first(), 'Edit');
    await answer(page, /interest/);
    await chooseFromMenu(buyers(page).first(), 'Edit');
    await expect(page).toHaveURL(/unit-interest-form/);
    await leavePage(page);
    await button(page, 'Dana Koh').click();
    await expect(page).toHaveURL(/unit-interest-view\/.+/);
  },
);

test.describe(() => {
  test.use({ user: '' });

  test(
    'a prospect may only enquire or reserve, and reads of nobody else',
    { tag: '@phone' },
    async ({ page, control }) => {
      await page.route('**/settings.json', (route) =>
        route.fulfill({ json: { ORG_CODE: 'DEMO' } }),
      );
      await page.goto(unitPage('#05-02'));
      await expect(page.locator('app-unit-footer ion-button')).toHaveText([
        'Enquire',
        'Reserve unit',
      ]);
      await expect(page.getByText('Reserve your Unit Online Today!')).toBeVisible();
      await expect(button(page, /interest|Priority/)).toHaveCount(0);
      await header(page).getByRole('button', { name: 'More', exact: true }).click();
      await expect(page.locator('ion-popover').getByRole('button')).toHaveText([
        /mail/,
        /WhatsApp/,
        /LINE/,
      ]);

      await page.goto(`/project-detail/${idOf('project', 1)}`);
      await button(page, /^Units/)
        .first()
        .click();
      await expect(unitCards(page).first().getByRole('button')).toHaveCount(1);
      await expect(unitCards(page).locator('.nv-count')).toHaveCount(0);
      await page.goto(`/project/${idOf('project', 1)}/stack-plan/${idOf('plan', 101)}`);
      await page.locator('app-stack-plan app-nv-ellipsis-menu').click();
      await page.getByText('Collapse All').click();
      await expect(button(page, /^#05-02,/)).toHaveText('Available');

      // Even when the service sends it.
      const Unit = {
        Id: unitId('#06-03'),
        Fields: [{ FieldName: 'StatusId', Value: '200' }],
        OtherInterestInfo: 'Mia Chua wants this unit.',
        UnitHoldStatusDet: { ShowStatus: true, AgentName: 'Ben Tan' },
      };
      await control.next('getunitdetails', { reply: { Unit } });
      await page.goto(unitPage('#06-03'));
      await expect(status(page)).toHaveText('On hold');
      await expect(page.getByText(/Ben Tan|Mia Chua/)).toHaveCount(0);
    },
  );
});

test('the first ballot that waits may book', { tag: '@phone' }, async ({ page, control }) => {
  await page.goto(unitPage('#05-02'));
  await button(page, 'Priority (4)').click();
  await expect(buyers(page)).toHaveText([
    /Dana Koh.*Priority 2.*Sell \/ Reserve/s,
    /Theo Marsh/,
    /Yara Said.*Bought/s,
    /Omar Aziz.*Not buying/s,
  ]);
  const other = await page.context().newPage();
  await other.goto(unitPage('#05-02'));
  await button(other, 'Priority (4)').click();
  await expect(buyers(other).first()).toContainText('Dana Koh');

  await chooseFromMenu(buyers(page).first(), 'Not buying');
  await answer(page, 'Not buying?');
  await expect(buyers(page).first()).toContainText('Theo Marsh');
  // Who still sees the old queue decides again.
  await chooseFromMenu(buyers(other).first(), 'Not buying');
  await answer(other, 'Not buying?');
  await answer(other, 'changed in the meantime');
  await expect(buyers(other).first()).toContainText('Theo Marsh');
  expect(await control.log('UpdateBallotUnitStatus')).toHaveLength(1);

  await button(page, 'Sell / Reserve').click();
  await expect(page.locator('ion-modal.modal-large')).toBeVisible();
  const [asked] = await control.log('GetBookingDetails');
  expect(asked?.body['BallotId']).toBe(idOf('ballot', 4));
  await expect(alertOf(page)).toBeHidden();
});
