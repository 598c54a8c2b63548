import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { colleague, holder, joined } from './live';
import { BEN, GRACE } from './session';
import { unitId } from './units';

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
      const hold = holder(page, 'getunitstable');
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

      // Nobody is told of the second hold.
      const back = pages.map(joined);
      await control.socket({ drop: true });
      await hold(unitId('#19-01'));
      await Promise.all([...back, bothShow('#19-01', 'On hold')]);

      await hold(unitId('#19-02'));
      await bothShow('#19-02', 'On hold');
      await pages[1]!.context().close();
    },
  );
