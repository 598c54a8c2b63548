interface Point {
  x: number;
  y: number;
}

/** The cell in the middle of those in view. The towers rarely fill the area, so that may be far from its own middle. */
export function middleCell(area: HTMLElement): Element | undefined {
  const view = area.getBoundingClientRect();
  const cells = Array.from(area.querySelectorAll('[role=gridcell]'), (cell) => ({
    cell,
    ...middleOf(cell),
  })).filter(({ x, y }) => x > view.left && x < view.right && y > view.top && y < view.bottom);
  const mean = (axis: keyof Point) =>
    cells.reduce((sum, cell) => sum + cell[axis], 0) / cells.length;
  const [x, y] = [mean('x'), mean('y')];
  const distance = (cell: Point) => Math.hypot(cell.x - x, cell.y - y);
  return cells.sort((a, b) => distance(a) - distance(b)).at(0)?.cell;
}

/** Scrolls an area until something in it lies in its middle, as far as there is room. */
export function scrollToMiddle(area: HTMLElement, element: Element): void {
  const [from, to] = [middleOf(area), middleOf(element)];
  area.scrollBy(to.x - from.x, to.y - from.y);
}

function middleOf(element: Element): Point {
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
}
