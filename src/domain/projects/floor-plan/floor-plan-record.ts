import { UnitStatus } from '#core/constants/unit-codes';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';

/** A floor plan of a project. */
export interface FloorPlanRecord {
  Id: Id;
  Name?: string;
  Area?: string;
  /** One price, or two with a dash between them. */
  PriceRange?: string | null;
  ImageUrl?: string | null;
  UnitType?: string | null;
  AvailableUnits?: number;
  TotalUnits?: number;

  /** Set by the app: prospects may see how many units are left. */
  ViewStatus?: boolean;
  /** Set by the app: the plan doesn't link to its units. */
  HideUnitList?: boolean;
  /** Set by the app: marked for comparison. */
  Selected?: boolean;
  /** Set by the app: the mark can't be changed. */
  Disabled?: boolean;
}

/** The unit list's filter for the available units of a plan. */
export function availableUnitsOf({ Id, UnitType }: FloorPlanRecord) {
  return { Floorplan: Id, UnitType: UnitType ?? undefined, Status: UnitStatus.AVAILABLE };
}

/** How many of a plan's units are left; only how many there are for a prospect who may not know. */
export function availabilityText(
  { AvailableUnits, TotalUnits, ViewStatus }: FloorPlanRecord,
  isProspect: boolean,
  translate: Translate,
): string {
  const total = String(TotalUnits ?? 0);
  if (isProspect && !ViewStatus) return `${total} ${translate('lbl_Units')}`;
  return translate('lbl_FloorplanAvailable')
    .replace('{0}', String(AvailableUnits ?? 0))
    .replace('{1}', total);
}
