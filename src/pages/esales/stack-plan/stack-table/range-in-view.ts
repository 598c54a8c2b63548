/** The indexes from `start` up to, but not including, `end`. */
export interface Range {
  start: number;
  end: number;
}

/** The items of a row of equally sized ones that are in view or within `margin` of it; all measures are pixels. */
export function rangeInView(
  view: { offset: number; length: number; margin: number },
  itemLength: number,
  count: number,
): Range {
  // The row may have become shorter before the browser has reported the new position.
  const offset = Math.max(0, Math.min(view.offset, count * itemLength - view.length));
  return {
    start: Math.max(0, Math.floor((offset - view.margin) / itemLength)),
    end: Math.min(count, Math.ceil((offset + view.length + view.margin) / itemLength)),
  };
}

export function sameRange(a: Range, b: Range): boolean {
  return a.start === b.start && a.end === b.end;
}

/** Each index of a range. */
export function indexesOf({ start, end }: Range): number[] {
  return Array.from({ length: end - start }, (_, index) => start + index);
}
