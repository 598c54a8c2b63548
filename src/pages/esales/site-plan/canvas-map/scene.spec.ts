import type { SitePlanMapItem, SitePlanShape } from '../site-plan-record';
import { itemAt } from './hit-test';
import { sceneOf } from './scene';

const square = (X = 0): SitePlanShape => ({ Type: 'R', X, Y: 0, Width: 100, Length: 100 });
const circle = (Radius?: number): SitePlanShape => ({ Type: 'C', X: 50, Y: 50, Radius });
const polygon = (...corners: [number, number][]): SitePlanShape => ({
  Type: 'P',
  Points: corners.map(([X, Y]) => ({ X, Y })),
});
const unit = (Id: string, shape: SitePlanShape, InterestCount = 0): SitePlanMapItem => ({
  Id,
  Shapes: [shape],
  Color: '#0a7d4c',
  Alpha: '99',
  InterestCount,
});
const scene = (Type: string, ...MapJson: SitePlanMapItem[]) =>
  sceneOf({ Code: '0', Id: 1, Type, ShowInterest: true, MapJson });

describe('sceneOf', () => {
  const link = { Link: { SPId: 'next' }, Shapes: [square()] };
  const triangle = polygon([90, 0], [0, 90], [0, 0]);

  it.each<[string, SitePlanMapItem, object[]]>([
    ['Siteplan', unit('a', square()), []],
    [
      'Siteplan',
      unit('a', triangle, 3),
      [{ kind: 'pin', at: { X: 30, Y: 30 }, count: 3, scale: 1 }],
    ],
    ['Siteplan', unit('a', polygon([0, 0], [9, 9]), 3), []],
    ['Siteplan', link, [{ kind: 'pin', colour: '#7474C1', scale: 1.5 }]],
    ['Image', unit('a', square(), 2), [{ kind: 'badge', at: { X: 80, Y: 50 } }]],
    ['Image', unit('a', circle(20), 2), []],
    ['Image', link, []],
    ['Landed-Image', unit('a', square()), [{ kind: 'pin', colour: '#0a7d4c', scale: 1 }]],
    ['Landed-Image', unit('a', square(), 1), [{ kind: 'pin', scale: 1.5 }]],
  ])('marks an item on a plan of type %s, case %#', (type, item, marks) => {
    expect(scene(type, item).slice(1)).toMatchObject(marks);
  });

  it.each<[string, Partial<SitePlanMapItem>, object]>([
    ['Siteplan', {}, { fill: '#0a7d4c99', outline: '#0a7d4c', shadow: false }],
    ['Landed-Image', {}, { fill: '#0a7d4c99', outline: undefined, shadow: true }],
    ['Image', { Color: null }, { fill: '#33333340', shadow: false }],
    ['Siteplan', { Alpha: undefined }, { fill: '#0a7d4c80' }],
    ['Siteplan', { Id: '', Color: '' }, { fill: '#33333300', shadow: true }],
  ])('paints an item on a plan of type %s with %o', (type, changes, paint) => {
    expect(scene(type, { ...unit('a', square()), ...changes })[0]).toMatchObject({ paint });
  });
});

describe('itemAt', () => {
  const spot = { Name: 'spot', Spot: { PT: '1' }, Shapes: [circle()] };
  const triangle = unit('b', polygon([0, 0], [100, 0], [0, 100]));
  const flat: SitePlanShape = { Type: 'R', X: 0, Y: 58, Width: 100, Length: 4 };

  it.each<[string, SitePlanMapItem[], number, number, string | undefined]>([
    ['the first of two rectangles', [unit('a', square()), unit('b', square(40))], 50, 50, 'a'],
    ['a circle over a rectangle', [unit('a', square()), unit('b', circle(10))], 56, 58, 'b'],
    ['a rectangle beside a circle', [unit('a', square()), unit('b', circle(10))], 59, 59, 'a'],
    ['a polygon on its outline', [unit('a', square()), triangle], 50, 50, 'b'],
    ['nothing beside a polygon', [triangle], 51, 51, undefined],
    ['a pin over a rectangle', [unit('a', square()), unit('b', flat, 1)], 50, 42, 'b'],
    ['a spot beyond its white disc', [spot], 80, 50, 'spot'],
    ['no inactive unit', [{ ...unit('a', square()), Inactive: 1 }], 50, 50, undefined],
  ])('finds %s', (_, items, X, Y, found) => {
    const item = itemAt(scene('Siteplan', ...items), { X, Y });
    expect(item?.Id ?? item?.Name).toBe(found);
  });
});
