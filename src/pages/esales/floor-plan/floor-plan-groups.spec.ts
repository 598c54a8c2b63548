import { groupPlans, plansOf } from './floor-plan-groups';

describe('floor plans', () => {
  it.each([
    [['A', 'A', 'B', 'A'], 4, ['A 2/2', 'B 1/1', 'A 1/1']],
    [['', null, 'A'], 3, [' 1/1', ' 1/1', 'A 1/1']],
    [['A', 'B', 'B', 'C'], 2, ['A 1/1', 'B 1/2', 'C 0/1']],
  ])('of the types %j are in runs, %i of them drawn', (types, drawn, expected) => {
    const plans = types.map((UnitType, Id) => ({ Id, UnitType }));
    const groups = groupPlans(plans, drawn);
    expect(groups.map((run) => `${run.group} ${run.floorplans.length}/${run.count}`)).toEqual(
      expected,
    );
  });

  it('lead to their units only while some are left and the project shows them', () => {
    const FloorPlans = [{ Id: 1, AvailableUnits: 2 }, { Id: 2, AvailableUnits: 0 }, { Id: 3 }];
    const closed = (hideUnits: boolean) =>
      plansOf({ Code: '0', FloorPlans }, hideUnits).map((plan) => plan.HideUnitList);
    expect(closed(false)).toEqual([false, true, true]);
    expect(closed(true)).toEqual([true, true, true]);
  });
});
