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
    [700, 58, ['Name', 'PriceLine1', 'Type']],
    [50, 6, []],
  ])('%i px high gives every tower the smallest cell', (height, rowHeight, fieldsToShow) => {
    const layout = overviewLayout([tower(9, 2), tower(3, 10)], { width: 1264, height }, 1);
    const cell = { rowHeight, colWidth: 50, fieldsToShow };
    expect(layout.grids).toMatchObject([cell, cell]);
    expect(layout.showsAllFields).toBe(fieldsToShow.length === 3);
  });

  // prettier-ignore
  const sevenBuildings = [[20, 6], [12, 4], [8, 3], [5, 2], [5, 2], [5, 2], [3, 10]];
  const [laptop, largeScreen] = [
    { width: 1212, height: 664 },
    { width: 1852, height: 906 },
  ];

  it.each([
    ['seven buildings', sevenBuildings, 4, laptop],
    ['the same on a large screen', sevenBuildings, 4, largeScreen],
    ['ten tall towers', Array(10).fill([50, 10]), 5, laptop],
    ['two low rows', Array(2).fill([2, 16]), 1, laptop],
    ['more towers than fit', Array(40).fill([50, 10]), 10, laptop],
  ])('gives %s the cells with most room for text, at every zoom', (_, towers, columns, area) => {
    const contents = towers.map(([floors, stacks]) => tower(floors, stacks));
    const columnsAt = (zoom: number) => overviewLayout(contents, area, zoom).columns;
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
