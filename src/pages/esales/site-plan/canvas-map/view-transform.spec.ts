import { MapGestures } from './map-gestures';
import { fit, planPointAt, stepped } from './view-transform';

describe('fit', () => {
  const picture = { width: 1600, height: 1200 };

  it.each([
    [390, 844, false, { view: { scale: 0.24, x: 3, y: 278 }, minZoom: 0.24 }],
    [1100, 600, true, { view: { scale: 0.5, x: 150, y: 0 }, minZoom: 0.5 }],
    [1700, 600, true, { view: { scale: 1, x: 50, y: 0 } }],
  ])('into %i by %i', (width, height, isDesktop, fitted) => {
    expect(fit(picture, { width, height }, isDesktop)).toEqual(fitted);
  });
});

describe('stepped', () => {
  it.each([
    [2.98, 'zoomIn', 3.03],
    [3, 'zoomIn', 3],
    [0.32, 'zoomOut', 0.27],
    [0.3, 'zoomOut', 0.3],
  ] as const)('from %d by %s', (scale, direction, after) => {
    expect(stepped({ scale, x: 5, y: 7 }, direction, 0.3)).toEqual({ scale: after, x: 5, y: 7 });
  });
});

describe('MapGestures', () => {
  let map: MapGestures;
  const at = (x: number, y = 100) => ({ x, y });
  beforeEach(() => {
    map = new MapGestures();
    map.view.set({ scale: 1, x: -20, y: 10 });
    map.press(1, at(100));
  });

  it('treats a slight movement as a tap, and follows a drag from its second move', () => {
    map.move(1, at(103));
    expect(map.hasMoved).toBe(false);
    map.move(1, at(110));
    map.move(1, at(130.6, 90));
    map.release(1);
    map.move(1, at(300));
    expect(map.view()).toEqual({ scale: 1, x: 0, y: 0 });
    expect(map.hasMoved).toBe(true);
  });

  it('keeps the point between two fingers, within the limits, until one lifts', () => {
    const between = planPointAt(at(150), map.view());
    map.press(2, at(200));
    const scales = [100, 300, 600].map((x) => (map.move(2, at(x)), map.view().scale));
    expect(scales).toEqual([0.3, 1.9, 1.9]);
    expect(planPointAt(at(150), map.view())).toEqual(between);

    const view = map.view();
    map.release(2);
    for (const x of [50, 0]) map.move(1, at(x));
    expect(map.view()).toBe(view);
  });
});
