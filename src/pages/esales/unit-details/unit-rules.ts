import { UnitStatus } from '#core/constants/unit-codes';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { reservationValue } from '#domain/projects/records/record-texts';
import type { UnitDetails } from '#domain/units/records/unit-record';

const BOOKABLE: readonly number[] = [UnitStatus.AVAILABLE, UnitStatus.ON_HOLD];
const BOOKED: readonly number[] = [
  UnitStatus.SOLD,
  UnitStatus.PRE_RESERVED,
  UnitStatus.RESERVED,
  UnitStatus.SPA_SIGNED,
  UnitStatus.SPA_STAMPED,
];

/** What the user may do with a unit. */
export interface UnitRules {
  /** It is available, and has no booking. */
  isAvailableUnit: boolean;
  enableHold: boolean;
  enableUnHold: boolean;
  /** The button that sells or reserves it shows. */
  showReserve: boolean;
  showViewBooking: boolean;
  /** False while a colleague holds it: the booking buttons can't be tapped. */
  enableBooking: boolean;
  allowToAddUnitInterest: boolean;
}

/** Works out the rules from the project's switches and the unit's status; 0 for one that the organisation doesn't know. */
export function unitRules(project: ProjectRecord, unit: UnitDetails, status: number): UnitRules {
  const hold = unit.UnitHoldStatusDet;
  const isAvailable = status === UnitStatus.AVAILABLE;
  const mayBook = !!(project.BookUser || project.ReqSold || project.BookAdmin || project.SoldAdmin);
  const showReserve = mayBook && BOOKABLE.includes(status);
  const mayHold = showReserve && isSwitchOn(project, 'EnableHold');
  return {
    isAvailableUnit: isAvailable && !unit.UnitBooked,
    enableHold: mayHold && isAvailable,
    enableUnHold: mayHold && !isAvailable && !!hold?.ShowUnHoldButton,
    showReserve,
    showViewBooking: BOOKED.includes(status) && isSwitchOn(project, 'EnableResViewBtn'),
    enableBooking: !hold?.AgentName,
    allowToAddUnitInterest:
      !!project.AllowSubmitInterest && (isAvailable || !!project.AllowInterestSoldUnit),
  };
}

/** The rules for a prospect, who may buy the unit but neither hold nor sell it. */
export function prospectRules({ isAvailableUnit }: UnitRules): UnitRules {
  return {
    isAvailableUnit,
    enableHold: false,
    enableUnHold: false,
    showReserve: false,
    showViewBooking: false,
    enableBooking: false,
    allowToAddUnitInterest: false,
  };
}

/** Whether a switch of the project's reservation form is on. */
export function isSwitchOn(project: ProjectRecord, name: string): boolean {
  return reservationValue(project, name) === 'True';
}
