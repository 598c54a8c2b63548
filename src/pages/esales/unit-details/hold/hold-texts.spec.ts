import { getHoldCountDownDisplayTime } from '#domain/units/hold-time';
import { holdLimit } from './hold-texts';

describe('the texts of a hold', () => {
  it.each([
    [59, '0m 59s'],
    [3600, '60m 0s'],
    [3601, '1h 0m'],
    [93_720, '26h 2m'],
  ])('writes %i seconds as %s', (seconds, text) => {
    expect(getHoldCountDownDisplayTime(seconds)).toBe(text);
  });

  it.each([
    [3, 3, '', 'reached'],
    [0, 0, '', 'reached'],
    [2, 3, '', 'one left'],
    [1, 3, '', undefined],
    [3, 3, 'Ann', undefined],
  ])(
    'compares %i of %i holds, held by "%s"',
    (TotalUnitsOnHold, MaxHoldPerUser, AgentName, limit) => {
      expect(holdLimit({ TotalUnitsOnHold, MaxHoldPerUser, AgentName })).toBe(limit);
    },
  );
});
