/** Kinds of pick lists; the group kinds show entries under their parent. */
export const ListType = {
  SINGLE: 1,
  MULTI: 2,
  MULTI_GROUP: 3,
  SINGLE_GROUP: 4,
} as const;
export type ListType = (typeof ListType)[keyof typeof ListType];

/** Kinds of filters of projects and units. */
export const FilterItemType = {
  TAG: 1,
  RANGE: 2,
  SINGLE_SELECTION: 3,
  MULTI_SELECTION: 4,
  TOGGLE: 5,
  DATE: 6,
} as const;
export type FilterItemType = (typeof FilterItemType)[keyof typeof FilterItemType];

/** How a sort field compares. */
export const SortValueType = {
  NUMBER: 0,
  DATE: 1,
  STRING: 2,
} as const;
export type SortValueType = (typeof SortValueType)[keyof typeof SortValueType];

/** Sort directions; none means ascending. */
export const SortDirection = {
  ASCENDING: 'ASC',
  DESCENDING: 'DESC',
} as const;
export type SortDirection = (typeof SortDirection)[keyof typeof SortDirection];

/** Who changed a filter: the screen (`IN`) or the user (`OUT`). */
export const InOut = {
  IN: 0,
  OUT: 1,
} as const;
export type InOut = (typeof InOut)[keyof typeof InOut];
