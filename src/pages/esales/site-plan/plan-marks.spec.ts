import { statusLookup } from '#domain/units/unit-statuses';
import { legendOf } from './plan-choices';
import { withUnits, withUpdates } from './plan-marks';

const FREE = { Id: 1, Name: 'Free', Color: '#00ff00', Alpha: '99' };
const SOLD = { Id: 2, Name: 'Sold', Color: '#cccccc', Alpha: '66' };
const statusOf = statusLookup([FREE, SOLD]);

describe('the marks of a plan', () => {
  const plan = withUnits(
    { Code: '0', Id: 'plan', MapJson: [{ Id: 7 }, { Id: 'gone' }, { Link: { SPId: 'next' } }] },
    [{ Id: '7', StatusId: '1', Name: 'Lot 7' }],
    statusOf,
  );

  it('leave out the units that the reply lacks, and nothing else', () => {
    expect(plan.MapJson?.map(({ Inactive }) => !!Inactive)).toEqual([false, true, false]);
  });

  it.each([
    [2, SOLD.Color],
    [99, '#CCCCCC'],
    [undefined, FREE.Color],
  ])('follow an update to status %s', (UnitStatusId, Color) => {
    const updates = [{ Id: 7, InterestCount: 4, UnitStatusId }, { Id: 'elsewhere' }];
    const updated = withUpdates(plan, updates, statusOf);
    expect(updated.MapJson?.[0]).toMatchObject({ Name: 'Lot 7', InterestCount: 4, Color });
    expect(withUpdates(updated, updates, statusOf)).toBe(updated);
  });

  it('are grey for a unit that loads with an unlisted status', () => {
    const [unit] = withUnits(plan, [{ Id: 7, StatusId: 99 }], statusOf).MapJson!;
    expect(unit).toMatchObject({ Color: '#CCCCCC', Alpha: undefined });
  });
});

describe('legendOf', () => {
  it('falls back on the default statuses, in their order', () => {
    const Defaults = { StatusList: { Values: [{ Id: '2' }, { Id: 5 }, { Id: 1 }] } };
    expect(legendOf({ Defaults }, [FREE, SOLD])).toEqual([SOLD, FREE]);
  });
});
