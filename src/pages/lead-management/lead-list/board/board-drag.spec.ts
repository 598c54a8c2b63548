import { signal } from '@angular/core';
import { BoardDrag } from './board-drag';
import { HotSpots, type Point } from './hot-spots';

const phone = (width = 400) => ({ width: () => width, height: () => 800 });
const MIDDLE = { x: 200, y: 400 };
const RIGHT = { x: 390, y: 400 };
const BOTTOM = { x: 10, y: 790 };

/** A board of three lanes that records the calls of the drag. */
function setUp() {
  const lane = signal(0);
  const effects: string[] = [];
  const board = {
    lane,
    lift: vi.fn(),
    carry: vi.fn(),
    showHeader: vi.fn(),
    changeLane: (to: string) =>
      lane.update((now) => Math.min(2, Math.max(0, now + (to === 'left' ? -1 : 1)))),
    drop: (card: string, index: number) => effects.push(`${card} to ${index}`),
    lose: (card: string) => effects.push(`${card} lost`),
  };
  const drag = new BoardDrag<string>(board, new HotSpots(phone()));
  const press = () => {
    drag.touchStart(MIDDLE, 'Dana');
    vi.advanceTimersByTime(600);
  };
  const rest = (point: Point, time: number) => {
    for (let move = 0; move < 5; move++) drag.touchMove(point);
    vi.advanceTimersByTime(time);
  };
  return { drag, board, effects, press, rest };
}

describe('BoardDrag', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each([
    { by: [-31, 0], lane: 2 },
    { by: [31, 31], lane: 0 },
    { by: [-30, 0], lane: 1 },
    { by: [-60, 61], lane: 1 },
  ])('a swipe by $by from a card lifts nothing and ends at lane $lane', ({ by, lane }) => {
    const { drag, board, effects, rest } = setUp();
    const end = { x: MIDDLE.x + by[0]!, y: MIDDLE.y + by[1]! };
    board.lane.set(1);
    drag.touchStart(MIDDLE, 'Dana');
    rest(end, 5000);
    drag.touchEnd(end);
    expect(board.lift).not.toHaveBeenCalled();
    expect([board.lane(), effects]).toEqual([lane, []]);
  });

  // prettier-ignore
  it.each<{ way: [Point, number][]; effect: string[] }>([
    { way: [[RIGHT, 1199]], effect: [] },
    { way: [[RIGHT, 1200]], effect: ['Dana to 1'] },
    { way: [[RIGHT, 9000]], effect: ['Dana to 2'] },
    { way: [[RIGHT, 1200], [{ x: 5, y: 400 }, 1200]], effect: [] },
    { way: [[BOTTOM, 1199]], effect: [] },
    { way: [[MIDDLE, 1000], [BOTTOM, 200]], effect: ['Dana lost'] },
    { way: [[RIGHT, 1200], [BOTTOM, 1200]], effect: ['Dana lost'] },
    { way: [[RIGHT, 1200], [BOTTOM, 1200], [MIDDLE, 0]], effect: ['Dana to 1'] },
  ])('a card dragged by $way causes $effect', ({ way, effect }) => {
    const { drag, effects, press, rest } = setUp();
    press();
    for (const [point, time] of way) rest(point, time);
    drag.touchEnd(way.at(-1)![0]);
    expect(effects).toEqual(effect);
    expect(vi.getTimerCount()).toBe(0);
  });

  it('lets the card follow from the fifth move on, and not right after a scroll', () => {
    const { drag, board, press, rest } = setUp();
    press();
    rest(MIDDLE, 0);
    expect(board.carry).toHaveBeenCalledTimes(1);
    drag.touchEnd(MIDDLE);

    drag.laneScrolled();
    press();
    rest(MIDDLE, 400);
    expect(board.carry).toHaveBeenCalledTimes(1);
    drag.touchMove(MIDDLE);
    expect(board.carry).toHaveBeenCalledTimes(2);
  });

  it('has no effect once it is reset', () => {
    const { drag, effects, press, rest } = setUp();
    press();
    rest(BOTTOM, 1200);
    drag.resetValues();
    drag.touchEnd(BOTTOM);
    expect([effects, drag.swimmer(), vi.getTimerCount()]).toEqual([[], undefined, 0]);
  });
});

describe('HotSpots', () => {
  it.each([
    [360, 72],
    [375, 112.5],
  ])('gives a window of %d px bands of %d', (width, band) => {
    expect(new HotSpots(phone(width)).hotSpotWidth()).toBe(band);
  });

  it('takes new sizes only when they are applied', () => {
    const spots = new HotSpots(phone());
    const bands = () => [spots.bandAt({ x: 110, y: 400 }), spots.bandAt({ x: 200, y: 700 })];
    spots.hotspotPercent.set(25);
    spots.bottomHotspot.set(120);
    expect(bands()).toEqual(['left', 'stop']);
    spots.applyChanges();
    expect(bands()).toEqual(['stop', 'bottom']);
  });
});
