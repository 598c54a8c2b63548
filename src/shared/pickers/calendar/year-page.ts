/** The years that a calendar offers at once. */
export interface YearPage {
  first: number;
  last: number;
  /** The year on show when the page was opened. */
  current: number;
}

/** From one page to the next; neighbours share a year. */
const STEP = 20;

/** The page around a year. */
export function yearPageAround(year: number): YearPage {
  return { first: year - STEP / 2, last: year + STEP / 2, current: year };
}

/** The page after (1) or before (-1) this one; the same one where only years out of bounds would follow. */
export function turnedPage(page: YearPage, direction: 1 | -1, bounds: YearBounds, current: number) {
  const atEnd = direction > 0 ? page.last > bounds.max : page.first < bounds.min;
  if (atEnd) return page;
  return { first: page.first + direction * STEP, last: page.last + direction * STEP, current };
}

/** The first and last year that can be chosen. */
export interface YearBounds {
  min: number;
  max: number;
}
