import type { Page } from '@playwright/test';
import { FilterItemType } from '#core/constants/list-codes';
import { idOf } from '../demo/records/chance';
import { marketplaceFilters } from '../demo/records/project-filters';
import { expect, test } from './fixture';
import { field, press, tap } from './forms';
import { openFiles, viewer } from './media';
import { sentTo } from './organisation';
import { answer, barriers, button, modal, topOf } from './screen';
import { BEN } from './session';
import { doubleTap } from './touch';

// Shared widgets, on screens that use them.

test.use({ user: BEN });

test('filters of a list are edited on a page of their own', async ({ page, control }) => {
  const dates = { Key: 'Launch', Type: FilterItemType.DATE, Values: [{ From: '', To: '' }] };
  const ListFilters = [dates, ...marketplaceFilters().ListFilters];
  await control.next('GetMarketplaceFiltersV2', { reply: { MKFilters: { ListFilters } } });
  await page.goto('/marketplace');
  const bar = page.locator('app-marketplace app-sort-filter');
  const opener = bar.getByRole('button', { name: 'Filter' });
  const editor = page.locator('app-esales-filter');
  const apartment = editor.getByRole('button', { name: 'Apartment' });
  // As on iOS, where a tap on a button leaves the focus in the box.
  const tapOnly = (name: string) =>
    editor.getByRole('button', { name, exact: true }).dispatchEvent('click');
  const apply = () => tapOnly('Filter');

  await opener.click();
  await apartment.click();
  await tap(editor, 'Close');
  await expect(editor).toBeHidden();
  await opener.click();
  await expect(apartment).toHaveAttribute('aria-pressed', 'false');
  await apartment.click();
  await press(editor, 'Location');
  await expect(page.getByRole('option')).toHaveCount(10);
  expect(await barriers(page, 'ion-modal')).toEqual([]);
  for (const name of ['City', 'Country']) await page.getByRole('option', { name }).click();
  await press(modal(page), 'Back');
  await expect(button(page, 'Location Harbour East, South Bay')).toBeFocused();

  const price = editor.getByRole('group', { name: 'Starting price' });
  await price.getByRole('textbox', { name: 'From' }).click();
  await expect(price.getByLabel('From')).toHaveValue('500000');
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.type('600000');
  await page.keyboard.press('Enter');
  await expect(price.getByRole('textbox', { name: 'From' })).toHaveValue('$600,000');
  expect(await barriers(page, 'app-esales-filter')).toEqual([]);

  const [from, to] = ['From (', 'To ('].map((name) => editor.getByRole('textbox', { name }));
  await from!.fill('16/03/2027');
  await to!.fill('15/03/2027');
  await apply();
  await answer(page, 'must not be later');
  await to!.fill('31/02/2027');
  await apply();
  await answer(page, 'valid date');
  await expect(to!).toHaveValue('31/02/2027');
  for (const date of [from!, to!]) await date.fill('');
  await apply();
  await expect(bar).toContainText('3');
  await expect
    .poll(() => sentTo(control, 'propertyfilter'))
    .toMatchObject([
      { Filter: { Location: [3, 4], Price: { Min: 600_000, Max: 5_000_000 }, PropertyType: [1] } },
    ]);

  await opener.click();
  await price.getByLabel('From').pressSequentially('1');
  await tapOnly('Clear');
  await expect(price.getByLabel('From')).toHaveValue('$500,000');
  await from!.fill('16/03/2027');
  await tapOnly('Clear');
  await expect(from!).toHaveValue('');
  await apply();
  await expect(bar).not.toContainText('3');
  expect(await control.log('propertyfilter')).toHaveLength(1);
});

test('some of 5,000 entries are found and ticked by keyboard', async ({ page, control }) => {
  const PropertyList = Array.from({ length: 5000 }, (_, index) => ({
    Id: `${index}`,
    Name: `Plot ${index}`,
  }));
  await control.next('AccessProperties', { reply: { PropertyList }, times: 2 });
  await page.goto('/lead-management');
  await page
    .locator('app-lead-management')
    .getByRole('button', { name: /^Filter/ })
    .first()
    .click();
  const opener = page.locator('app-filter-leads').getByRole('button', { name: 'Projects' });
  await opener.press('Enter');
  const list = page.getByRole('listbox');
  const rows = list.getByRole('option');
  await expect(rows.first()).toBeVisible();
  expect(await rows.count()).toBeLessThan(60);
  await expect(list).toHaveAttribute('aria-activedescendant');
  await list.evaluate((element) => element.scrollTo(0, 9000));
  await expect(list).not.toHaveAttribute('aria-activedescendant'); // that row has left the page

  await page.getByRole('checkbox', { name: 'Select or deselect all' }).press(' ');
  await page.getByRole('searchbox').fill('plot 123');
  await expect(rows).toHaveCount(11);
  for (const key of ['ArrowDown', 'ArrowDown', 'Enter', 'Escape']) await page.keyboard.press(key);
  await expect(opener).toContainText('Plot 1230');
  await expect(opener).toBeFocused();
});

test(
  'the list of a select and a PDF take the keys as soon as they open',
  { tag: '@desktop' },
  async ({ page }) => {
    await page.goto('/lead-management');
    await button(page, /^Add/).click();
    const select = page.locator('[data-field=Nationality]').getByRole('button');
    await select.press('Enter');
    await expect(page.getByRole('radio', { name: 'Singaporean' })).toBeFocused();
    for (const key of ['ArrowDown', 'Enter']) await page.keyboard.press(key);
    await expect(select).toBeFocused();
    await select.press(' ');
    await expect(page.getByRole('radio', { name: 'Malaysian' })).toBeFocused();

    await openFiles(page);
    await button(page, /^Fact sheet/).click();
    const paper = viewer(page).getByRole('document');
    await expect(paper.locator('canvas').first()).toBeVisible();
    await expect(paper.locator('.sheet')).toBeFocused();
    await page.keyboard.press('PageDown');
    await expect.poll(() => paper.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(0);
  },
);

/** Opens the sheet that visitors fill in, with all its fields. */
async function openVisitorForm(page: Page) {
  await page.goto(`/e-signin-form/${idOf('project', 1)}`);
  const form = page.locator('app-e-signin-form');
  await tap(form, 'More details');
  return form;
}

test.describe('east of the organisation', () => {
  test.use({ timezoneId: 'Asia/Tokyo' });

  test('a configured form sends what its fields report, and nothing that is wrong', async ({
    page,
    control,
  }) => {
    await page.clock.install();
    const form = await openVisitorForm(page);
    await field(form, 'Name').fill('Siriporn Wongsawat');
    await field(form, 'Mobile').fill('98887766');
    await field(form, 'E-mail').fill('siriporn@');
    await tap(form, 'Submit');
    await answer(page, 'valid e-mail');
    await field(form, 'E-mail').fill('siriporn@home.example');
    await field(form, 'Wants to move in by').fill('05/03/2031');
    await form.getByRole('button', { name: 'Heard about us from' }).press('Enter');
    await page.getByRole('searchbox').fill('FRIEND');
    await page.getByRole('option', { name: 'Friend' }).click();
    // Taps on the button within half a second count as one.
    await page.clock.fastForward(600);
    await tap(form, 'Submit');
    await expect(field(form, 'Name')).toHaveValue('');
    expect(await sentTo(control, 'CreateBuyerByESignIn')).toMatchObject([
      {
        ESignInInfo: {
          Mobile: '+65 98887766',
          Email: 'siriporn@home.example',
          HeardFrom: '4',
          MoveIn: '2031-03-05T00:00:00',
        },
      },
    ]);
  });
});

test('a video plays in a modal until that is closed', { tag: '@phone' }, async ({ page }) => {
  await page.goto('/showcase/widgets');
  await button(page, 'Play a video').click();
  const video = page.locator('app-video video');
  await expect(video).toHaveJSProperty('paused', false);
  await press(modal(page), 'Back');
  await expect(video).toHaveCount(0);
});

test.describe('with the settings that ship', { tag: '@phone' }, () => {
  test.use({ still: false });

  test('the first tap on a calendar icon low on the screen opens the calendar', async ({
    page,
  }) => {
    const form = await openVisitorForm(page);
    const icon = form.getByRole('button', { name: 'Select date' }).last();
    await icon.evaluate((button) => button.scrollIntoView({ block: 'end' }));
    await icon.tap();
    await expect(page.getByRole('dialog')).toBeVisible();
  });

  test('a select tapped straight from a text box has its list beside it', async ({ page }) => {
    await page.goto('/lead-management');
    await button(page, /^Add/).click();
    const form = page.locator('app-lead-generate');
    await field(form, 'Address').tap();
    await expect(page.locator('.cloned-input')).toHaveCount(0); // the box has scrolled clear of the keyboard
    const select = form.locator('[data-field=Nationality] ion-select');
    const before = await topOf(select);
    // Its second half meets the text box: the page has moved as the keyboard closed.
    await doubleTap(page, select, () => expect.poll(() => topOf(select)).not.toBe(before));
    await expect(page.getByRole('radio', { name: 'Malaysian' })).toBeVisible();
    const gap = async () => {
      const list = await page.locator('ion-popover .popover-content').boundingBox();
      return (await select.boundingBox())!.y - list!.y - list!.height;
    };
    await expect.poll(gap).toBeCloseTo(7, 0); // clear of the label on its rim
  });
});
