/** The status of a unit. */
export const UnitStatus = {
  NOT_RELEASED: 1,
  MOCK_SOLD: 100,
  ON_HOLD: 200,
  AVAILABLE: 441850000,
  PRE_RESERVED: 441850001,
  RESERVED: 441850002,
  SOLD: 441850003,
  SIGNED: 441850010,
  STAMPED: 441850020,
} as const;

const row = (id: number, Name: string, Color: string, FontColor = '#ffffff', Alpha = '80') => ({
  Id: String(id),
  Name,
  Color,
  Alpha,
  FontColor,
});
const DARK = '#2c2c2c';

/** Names and colours of the unit statuses, in the order of a legend. */
export const UNIT_STATUSES = [
  row(UnitStatus.AVAILABLE, 'Available', '#0a7d4c', '#ffffff', '99'),
  row(UnitStatus.ON_HOLD, 'On hold', '#fcb40a', DARK),
  row(UnitStatus.PRE_RESERVED, 'Pre-reserved', '#a9d5d6', DARK),
  row(UnitStatus.RESERVED, 'Reserved', '#5b5ba8'),
  row(UnitStatus.SOLD, 'Sold', '#d9dcdf', DARK, '66'),
  row(UnitStatus.SIGNED, 'Signed', '#b4bac0', DARK),
  row(UnitStatus.STAMPED, 'Stamped', '#56616b'),
  row(UnitStatus.MOCK_SOLD, 'Mock sold', '#ecd2cc', DARK),
  row(UnitStatus.NOT_RELEASED, 'Not released', '#ebe5d8', DARK),
];

/** Names and colours of the booking statuses, whose numbers mean other things than a unit's. */
export const BOOKING_STATUSES = [
  row(1, 'In progress', '#fcb40a', DARK),
  row(2, 'Pre-reserved', '#a9d5d6', DARK),
  row(441850000, 'Reserved', '#5b5ba8'),
  row(441850001, 'Sold', '#0a7d4c', '#ffffff', '99'),
  row(441850010, 'Agreement signed', '#b4bac0', DARK),
  row(441850020, 'Agreement stamped', '#56616b'),
].map(({ Id, Name, Color, FontColor }) => ({ Id, Name, Color, FontColor }));
