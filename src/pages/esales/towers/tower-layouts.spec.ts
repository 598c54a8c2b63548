import { towerContent } from '#domain/units/tower-grid-model';
import { tooltipPlace } from '#domain/units/unit-tooltip/tooltip-place';
import { overviewLayout, totalAvailablePercentage } from './tower-layouts';

const tower = (floors: number, stacks: number) =>
  towerContent({ Units: Array.from({ length: floors }, () => Array<null>(stacks).fill(null)) }, []);

describe('the overview', () => {
  it.each([
    [220, 10, []],
    [340, 22, ['Name']],
    [510, 39, ['Name', 'PriceLine1']],
    [1120, 100, ['Name', 'PriceLine1', 'Type']],
    [50, 6, []],
  ])('%i px high gives every tower the smallest cell', (height, rowHeight, fieldsToShow) => {
    const layout = overviewLayout([tower(9, 2), tower(3, 10)], { width: 1264, height }, 1);
    const cell = { rowHeight, colWidth: 50, fieldsToShow };
    expect(layout.grids).toMatchObject([cell, cell]);
    expect(layout.showsAllFields).toBe(fieldsToShow.length === 3);
  });

  it.each([
    [
      'seven buildings',
      [
        [20, 6],
        [12, 4],
        [8, 3],
        [5, 2],
        [5, 2],
        [5, 2],
        [3, 10],
      ],
      4,
    ],
    ['ten tall towers', Array(10).fill([50, 10]), 5],
    [
      'two low rows',
      [
        [2, 16],
        [2, 16],
      ],
      1,
    ],
    ['more towers than fit', Array(40).fill([50, 10]), 10],
  ])('gives %s the largest cells, at every zoom', (_, towers, columns) => {
    const contents = towers.map(([floors, stacks]) => tower(floors, stacks));
    const columnsAt = (zoom: number) =>
      overviewLayout(contents, { width: 1212, height: 664 }, zoom).columns;
    expect([1, 1.5, 3].map(columnsAt)).toEqual([columns, columns, columns]);
  });

  it('rounds the mean of its towers up', () => {
    const towers = [33, 33, 34].map((statusPercent) => ({ ...tower(1, 1), statusPercent }));
    expect(totalAvailablePercentage(towers)).toBe(34);
  });
});

it.each([
  [500, 400, { left: 400, top: 235, arrowTop: false, pointerLeft: 100 }],
  [60, 160, { left: 8, top: 175, arrowTop: true, pointerLeft: 52 }],
  [950, 165, { left: 792, top: 0, arrowTop: false, pointerLeft: 158 }],
])('keeps the tooltip for %i, %i whole', (x, y, place) => {
  expect(tooltipPlace({ x, y }, { width: 200, height: 150 }, 1000)).toEqual(place);
});
