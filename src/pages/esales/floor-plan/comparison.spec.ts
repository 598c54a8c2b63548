import { signal } from '@angular/core';
import type { FloorPlanRecord } from '#domain/projects/floor-plan/floor-plan-record';
import { Comparison } from './comparison';

describe('Comparison', () => {
  const plan = (Id: number | string, more = {}) => ({ Id, ImageUrl: '/plan.svg', ...more });
  const listed = signal<FloorPlanRecord[]>([]);
  const disabled = ({ plans }: Comparison) => plans().flatMap((p) => (p.Disabled ? p.Id : []));
  let comparison: Comparison;

  beforeEach(() => {
    listed.set([plan(1), plan(2), plan(3), plan(4, { ImageUrl: '' })]);
    comparison = new Comparison(listed);
    for (const id of [3, 1]) comparison.change(plan(id, { Selected: true }));
  });

  it('takes two plans with pictures, and no third', () => {
    expect(disabled(comparison)).toEqual([2, 4]);
    comparison.change(plan(2, { Selected: true }));
    expect(comparison.selectedFloorPlans().map(({ Id }) => Id)).toEqual([3, 1]);
    comparison.change(plan(3, { Selected: false }));
    expect(disabled(comparison)).toEqual([4]);
  });

  it('keeps its marks over a reload, with the new counts', () => {
    listed.set([plan('1', { AvailableUnits: 7 }), plan(2)]);
    expect(disabled(comparison)).toEqual([2]);
    expect(comparison.selectedFloorPlans()).toMatchObject([{ Id: 3 }, { AvailableUnits: 7 }]);
  });
});
