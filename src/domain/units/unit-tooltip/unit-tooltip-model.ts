import { textColourOn } from '#core/functions/colours';
import type { Id } from '#core/models/id';
import type { UnitField } from '../records/unit-record';
import type { UnitCellModel } from '../unit-cell';
import { getFieldValueByName, getFieldValueByOrderNo } from '../unit-fields';

/** What the card of a tapped unit shows. */
export interface UnitTooltipModel {
  itemId: Id;
  /** The card is below the unit, and points up. */
  arrowTop?: boolean;
  Status?: string;
  StatusColor?: string;
  FontColor?: string;
  Name?: string;
  UnitType?: string;
  Field1?: string;
  Field1Icon?: string | null;
  Field2?: string;
  Field2Icon?: string | null;
  Price?: string | null;
}

/** The card of a unit, without its status. */
export function unitTooltip(unit: {
  Id: Id;
  Name?: string;
  UnitType?: string;
  Fields?: readonly UnitField[] | null;
}): UnitTooltipModel {
  const first = getFieldValueByOrderNo(unit.Fields, 1);
  const second = getFieldValueByOrderNo(unit.Fields, 2);
  return {
    itemId: unit.Id,
    Name: unit.Name,
    UnitType: unit.UnitType,
    Field1: first.ValueStr?.trim(),
    Field1Icon: first.Icon,
    Field2: second.ValueStr?.trim(),
    Field2Icon: second.Icon,
    Price: getFieldValueByName(unit.Fields, 'PriceLine1'),
  };
}

/** The card of a plan's cell, with its status. */
export function cellTooltip(cell: UnitCellModel): UnitTooltipModel {
  const card = unitTooltip({ ...cell, UnitType: cell.Type });
  return {
    ...card,
    Price: card.Price || cell.PriceLine1,
    Status: cell.StatusName,
    StatusColor: cell.StatusColor,
    FontColor: textColourOn(cell.StatusColor),
  };
}
