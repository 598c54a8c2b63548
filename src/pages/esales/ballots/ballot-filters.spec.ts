import { statusFilters } from './ballot-filters';

describe('the filters by status', () => {
  const statuses = { 3: 'no', 0: 'waits', 1: 'yes' };
  it.each([
    ['after the launch', true, statuses, [['1', '3'], ['ShowAvailableUnits']]],
    ['before the launch', false, statuses, []],
    ['with no status but waiting', true, { 0: 'waits' }, []],
    ['without statuses', true, null, []],
  ])('%s', (_, StartLaunchEvent, StatusConfig, choices) => {
    const filters = statusFilters({ StartLaunchEvent, StatusConfig }, (key) => key);
    expect(filters.map(({ Values }) => Values?.map(({ Id }) => Id))).toEqual(choices);
  });
});
