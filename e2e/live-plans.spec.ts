import type { Locator } from '@playwright/test';
import { UnitStatus } from '#core/constants/unit-codes';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { colleague, statusSetter, joined } from './live';
import { button, lookAway } from './screen';
import { BEN, GRACE } from './session';
import { unitCards, unitId } from './units';

test.use({ user: GRACE });

const HARBOUR_ONE = idOf('project', 1);

for (const [plan, address, role, tag] of [
  ['table', `stack-plan/${idOf('plan', 101)}`, 'button', '@phone'],
  ['tower overview', 'stackplan-overview/full', 'gridcell', '@desktop'],
] as const)
  test(
    `two browsers on one ${plan} both see a hold, also around a lost connection`,
    { tag },
    async ({ page, browser, control }) => {
      const pages = [page, await colleague(page, browser, control, BEN)];
      const hold = statusSetter(page, 'getunitstable');
      const bothShow = (name: string, status: string) =>
        Promise.all(
          pages.map((one) =>
            expect(
              one
                .getByRole('grid', { name: 'Tower A' })
                .getByRole(role, { name: `${name}, ${status}` }),
            ).toBeVisible(),
          ),
        );

      const live = pages.map(joined);
      await Promise.all(pages.map((one) => one.goto(`/project/${HARBOUR_ONE}/${address}`)));
      await Promise.all([...live, bothShow('#20-01', 'Available')]);
      await hold(unitId('#20-01'));
      await bothShow('#20-01', 'On hold');

      // The second hold isn't announced.
      const back = pages.map(joined);
      await control.socket({ drop: true });
      await hold(unitId('#19-01'));
      await Promise.all([...back, bothShow('#19-01', 'On hold')]);

      await hold(unitId('#19-02'));
      await bothShow('#19-02', 'On hold');
      await pages[1]!.context().close();
    },
  );

test(
  'without a socket every live page shows a hold by itself, and asks for nothing while out of sight',
  { tag: '@desktop' },
  async ({ page, control }) => {
    const name = '#20-01';
    const setStatus = statusSetter(page, 'getunitstable');
    const minute = () => page.clock.fastForward(60_000);
    const requests = async () => {
      const endpoints = ['getunitstable', 'unitsummary', 'getunitinfolist', 'getunitdetails'];
      const logs = await Promise.all(endpoints.map((endpoint) => control.log(endpoint)));
      return logs.flat().map(({ endpoint }) => endpoint);
    };
    /** `unit` finds what the page shows for each status. */
    const expectHold = async (unit: (status: string) => Locator) => {
      await expect(unit('Available')).toBeVisible();
      await setStatus(unitId(name));
      // The first minute may pass before the socket is known to refuse.
      await expect(async () => {
        await minute();
        await expect(unit('On hold')).toBeVisible({ timeout: 5000 });
      }).toPass();
      await setStatus(unitId(name), UnitStatus.AVAILABLE);
    };
    await page.clock.install();
    await control.socket({ refuse: true });

    await page.goto(`/project/${HARBOUR_ONE}/stack-plan/${idOf('plan', 101)}`);
    await expectHold((status) => button(page, `${name}, ${status}`));

    const tower = page.getByRole('grid', { name: 'Tower A' });
    for (const towers of [`stackplan-detail/${idOf('plan', 101)}`, 'stackplan-overview/full']) {
      await page.goto(`/project/${HARBOUR_ONE}/${towers}`);
      await expectHold((status) => tower.getByRole('gridcell', { name: `${name}, ${status}` }));
    }
    await minute();
    await tower.getByRole('gridcell', { name }).click();
    await button(page, 'View unit details').click();
    const details = page.locator('app-unit-details .status').first();
    await expectHold((status) => details.filter({ hasText: status }));

    await page.goto(`/project-detail/${HARBOUR_ONE}`);
    const studios = page.locator('app-unit-summary article').filter({ hasText: 'Studio' });
    const free = parseInt(await studios.getByText('/55').innerText());
    await expectHold((status) =>
      studios.getByText(`${status === 'Available' ? free : free - 1}/55`, { exact: true }),
    );

    await page.locator('app-quick-links').getByRole('button', { name: 'Units' }).click();
    const card = unitCards(page).filter({ hasText: name });
    await expectHold((status) => card.filter({ hasText: status }));

    await card.click();
    await expect(details).toBeVisible();
    await control.clearLog();
    await expectHold((status) => details.filter({ hasText: status }));
    await minute();
    await expect(details).toHaveText('Available');
    expect(new Set(await requests())).toEqual(new Set(['getunitdetails']));

    await lookAway(page, true);
    await setStatus(unitId(name));
    await control.clearLog();
    for (let minutes = 0; minutes < 5; minutes++) await minute();
    expect(await requests()).toEqual([]);
    await lookAway(page, false);
    await expect(details).toHaveText('On hold');
    expect(await requests()).toEqual(['getunitdetails']);
  },
);
