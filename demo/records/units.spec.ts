import { EventEmitter } from 'node:events';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { idOf } from './chance';
import type { Unit } from './unit';
import { UnitStatus } from './unit-status';
import { World } from './world';

const { AVAILABLE, NOT_RELEASED, ON_HOLD, SOLD } = UnitStatus;

describe('holds', () => {
  let world: World;
  let told: string[];
  const events = new EventEmitter<{ unit: [Unit] }>();

  beforeEach(() => {
    vi.useFakeTimers({ now: new Date('2026-03-05T02:00:00Z') });
    told = [];
    events.removeAllListeners().on('unit', (unit) => told.push(`${unit.name} ${unit.status}`));
    world = new World(events);
  });
  afterEach(() => {
    world.close();
    vi.useRealTimers();
  });

  const harbour = () => world.units.of(world.projects.get(idOf('project', 1)) as never);
  const named = (name: string) => harbour().find((unit) => unit.name === name) as Unit;
  const person = (name: string) => world.people.byName(`${name}@demo.test`);

  it('end by themselves after half an hour, and everybody is notified', () => {
    const unit = named('#05-02');
    world.units.setStatus(unit, ON_HOLD, person('ben'));
    vi.advanceTimersByTime(29 * 60_000);
    expect(unit).toMatchObject({ status: ON_HOLD, hold: { agentName: 'Ben Tan' } });
    vi.advanceTimersByTime(60_000);
    expect(unit).toMatchObject({ status: AVAILABLE, hold: undefined });
    expect(told).toEqual([`#05-02 ${ON_HOLD}`, `#06-02 ${AVAILABLE}`, `#05-02 ${AVAILABLE}`]);
  });

  it('do not end early when a unit is held again', () => {
    const unit = named('#05-02');
    world.units.setStatus(unit, ON_HOLD, person('ben'));
    vi.advanceTimersByTime(20 * 60_000);
    world.units.setStatus(unit, AVAILABLE, person('ben'));
    world.units.setStatus(unit, ON_HOLD, person('cara'));
    vi.advanceTimersByTime(20 * 60_000);
    expect(unit.hold?.agentName).toBe('Cara Lim');
  });

  it.each([
    ['a held unit, by somebody else', '#06-03', AVAILABLE, 'ann'],
    ['a held unit, again', '#06-03', ON_HOLD, 'ann'],
    ['a unit that is not released', '#07-01', ON_HOLD, 'ann'],
    ['a unit without a sale, to sold', '#05-02', SOLD, 'ann'],
    ['a held unit, taken back', '#06-02', NOT_RELEASED, 'ann'],
  ])('refuse %s', (_, name, status, who) => {
    const before = { ...named(name) };
    expect(world.units.setStatus(named(name), status, person(who))).toHaveProperty('refused');
    expect(named(name)).toEqual(before);
    expect(told).toEqual([]);
  });

  it('are three for each person, in all projects together', () => {
    const hold = (name: string) => world.units.setStatus(named(name), ON_HOLD, person('ann'));
    expect(hold('#05-02')).toHaveProperty('done');
    expect(hold('#08-01')).toHaveProperty('refused');
  });
});
