import { UnitStatus } from '#core/constants/unit-codes';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import type { UnitDetails } from '#domain/units/records/unit-record';
import { unitRules } from './unit-rules';

const { AVAILABLE, ON_HOLD, RESERVED, UNAVAILABLE } = UnitStatus;
const switches = (Label: string) =>
  ['EnableHold', 'EnableResViewBtn'].map((FieldName) => ({ FieldName, Label }));
const own = { UnitHoldStatusDet: { ShowUnHoldButton: true } };
const others = { UnitHoldStatusDet: { AgentName: 'Ann' } };
const interests = { AllowSubmitInterest: true };

describe('unitRules', () => {
  it.each<[string, number, Partial<ProjectRecord>, Partial<UnitDetails>, string]>([
    ['free', AVAILABLE, {}, {}, 'isAvailableUnit enableHold showReserve enableBooking'],
    [
      'free with a booking',
      AVAILABLE,
      {},
      { UnitBooked: true },
      'enableHold showReserve enableBooking',
    ],
    ['free, no right to book', AVAILABLE, { ReqSold: false }, {}, 'isAvailableUnit enableBooking'],
    ['own hold', ON_HOLD, {}, own, 'enableUnHold showReserve enableBooking'],
    ['holds off', ON_HOLD, { ResFormJsonObj: switches('true') }, own, 'showReserve enableBooking'],
    ["a colleague's hold", ON_HOLD, {}, others, 'showReserve'],
    ['reserved', RESERVED, interests, {}, 'showViewBooking enableBooking'],
    ['reserved, view off', RESERVED, { ResFormJsonObj: [] }, {}, 'enableBooking'],
    [
      'not released, interests in all units',
      UNAVAILABLE,
      { ...interests, AllowInterestSoldUnit: true },
      {},
      'enableBooking allowToAddUnitInterest',
    ],
    ['an unknown status', 0, {}, own, 'enableBooking'],
  ])('%s', (_, status, project, unit, allowed) => {
    const rules = unitRules(
      { Id: 'P', Name: '', ReqSold: true, ResFormJsonObj: switches('True'), ...project },
      { Id: 'U', ...unit },
      status,
    );
    const names = Object.entries(rules).flatMap(([name, isOn]) => (isOn ? name : []));
    expect(names.join(' ')).toBe(allowed);
  });
});
