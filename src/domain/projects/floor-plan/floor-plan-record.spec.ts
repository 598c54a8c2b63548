import { availabilityText } from './floor-plan-record';

it.each([
  [true, false, '12 units'],
  [true, true, '3 of 12'],
  [false, false, '3 of 12'],
])('shows a prospect (%s) what is left only if allowed (%s)', (isProspect, ViewStatus, text) => {
  const plan = { Id: 1, AvailableUnits: 3, TotalUnits: 12, ViewStatus };
  const translate = (key: string) => (key === 'lbl_Units' ? 'units' : '{0} of {1}');
  expect(availabilityText(plan, isProspect, translate)).toBe(text);
});
