import { dayAndTime, moment, shortDay } from '../records/calendar';
import { perSquareFoot, priceLine, rounded } from '../records/market';
import type { Person } from '../records/people';
import { addonsOf, discountsOf } from '../records/sales-rules';
import type { Unit } from '../records/unit';
import { MAX_HOLDS } from '../records/units';

/** A field of a unit, as the organisation set it up. */
interface UnitField {
  FieldName: string;
  Label: string;
  Value: string;
  /** Not among the fields that lists, cards and cells show by themselves. */
  StaticField: boolean;
  /** 1 a price, 2 any other configured field, 3 only for the app. */
  FieldType: number;
  Value2?: number;
  Prefix?: string;
  Suffix?: string;
  Icon?: string;
  Order?: number;
  DisplayOrder?: number;
}

const field = (
  FieldName: string,
  Label: string,
  Value: string,
  more: Partial<UnitField> = {},
): UnitField => ({ FieldName, Label, Value, StaticField: true, FieldType: 2, ...more });

/** A field with a place of its own among those that are shown. */
const shown = (Order: number, more: Partial<UnitField> = {}): Partial<UnitField> => ({
  Prefix: '',
  Suffix: '',
  Icon: '',
  Order,
  DisplayOrder: Order,
  StaticField: false,
  ...more,
});

/** The address of a unit's floor plan. */
export const planPicture = (name: string, bedrooms: number): string =>
  `/media/floor-plan/${name}.svg?b=${bedrooms}`;

const minutesLeft = ({ hold }: Unit): number =>
  hold?.until ? Math.max(1, Math.ceil((hold.until - Date.now()) / 60_000)) : 0;

/** A unit as lists, tables and plans carry it. */
export function unitRecord(unit: Unit) {
  const { market } = unit.project;
  return {
    Id: unit.id,
    Inactive: unit.inactive,
    Interests: unit.interests,
    Fields: [
      field('Name', 'Unit', unit.name),
      field('Type', 'Type', unit.type.name),
      field('StatusId', 'Status', String(unit.status), { FieldType: 3 }),
      field('PriceLine1', 'Price', priceLine(market, unit.price)),
      field(
        'Area',
        'Size',
        String(unit.type.area),
        shown(1, { Suffix: ' sqm', Icon: 'owicon-area' }),
      ),
      field('Plan', 'Floor plan', unit.floorplan, shown(2, { Icon: 'owicon-floorplan' })),
    ],
  };
}

/** The same for the unit list, whose cards show more. */
export function listedUnit(unit: Unit) {
  const record = unitRecord(unit);
  const psf = perSquareFoot(unit.project.market, unit.price, unit.type.area);
  return {
    ...record,
    Fields: [...record.Fields, field('PSF1', 'Price per square foot', psf, { Suffix: 'psf' })],
    TagsText: unit.tags,
    UnitPriority: unit.priorities.length,
    HoldReleaseDuration: minutesLeft(unit),
  };
}

const FURNISHED = 1.03;

/** The fields of the unit page: prices first, then everything worth a row. */
function detailFields(unit: Unit): UnitField[] {
  const { project, type, price } = unit;
  const { market } = project;
  const furnished = rounded(market.step, price * FURNISHED);
  const money = (name: string, label: string, amount: number, order: number) =>
    field(name, label, priceLine(market, amount), shown(order, { Value2: amount, FieldType: 1 }));
  return [
    field('Name', 'Unit', unit.name),
    field('StatusId', 'Status', String(unit.status), { FieldType: 3 }),
    field('PriceLine1', 'Price', priceLine(market, price)),
    money('formatPrice', 'List price', price, 3),
    money('formatListPrice', 'Furnished price', furnished, 4),
    ...(unit.caveatPrice
      ? [money('PriceURA', 'Last price in the register', rounded(market.step, price * 0.96), 5)]
      : []),
    field('Type', 'Type', type.name, shown(6)),
    field('Area', 'Size', `${type.area} sqm`, shown(1, { Icon: 'owicon-area' })),
    field('Bedrooms', 'Bedrooms', String(type.bedrooms), shown(7)),
    field('Bathrooms', 'Bathrooms', String(type.bathrooms), shown(8)),
    field('Building', 'Building', unit.buildingName, shown(9)),
    ...(unit.floorplan
      ? [
          field(
            'Plan',
            'Floor plan',
            unit.floorplan,
            shown(2, { Icon: planPicture(unit.floorplan, type.bedrooms) }),
          ),
        ]
      : []),
    field('PriceDate', 'Prices of', shortDay(moment(-20)), { FieldType: 3 }),
  ];
}

/** Who holds a unit, as the asking user sees it. */
function holdStatus({ hold }: Unit, person: Person, held: number) {
  const own = hold?.agent === person.agent;
  return {
    ShowStatus: hold !== undefined,
    ShowUnHoldButton: own,
    AgentName: hold && !own ? hold.agentName : '',
    ReleaseDate: hold?.until ? dayAndTime(hold.until) : '',
    SecondsLeft: hold?.until ? Math.max(0, Math.round((hold.until - Date.now()) / 1000)) : 0,
    TotalUnitsOnHold: held,
    MaxHoldPerUser: MAX_HOLDS,
  };
}

/** Everything about a unit. `held` is how many units the person holds. */
export const unitDetails = (unit: Unit, person: Person, held: number) => ({
  ...listedUnit(unit),
  Fields: detailFields(unit),
  NumberOfUnitInterest: unit.interests,
  OtherInterestInfo: unit.othersInterest,
  Remarks: unit.remarks,
  UnitBooked: false,
  UnitHoldStatusDet: holdStatus(unit, person, held),
  DefaultDiscountPrice: unit.price,
  AvailableAddonsCount: addonsOf(unit.project).length,
  UnitDiscounts: discountsOf(unit.project),
  BookingDiscounts: [],
});

/** What a prospect sees of a unit: nothing that may name a person. */
export const withoutNames = (details: ReturnType<typeof unitDetails>) => ({
  ...details,
  Remarks: '',
  UnitHoldStatusDet: { ShowStatus: false },
});
