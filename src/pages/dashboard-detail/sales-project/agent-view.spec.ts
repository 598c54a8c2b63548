import { describe, expect, it } from 'vitest';
import { InOut } from '#core/constants/list-codes';
import { barItem, withChosenValues } from '#domain/leads/filter-bar-items';
import { filterChange } from '#shared/util/request-filter';
import { viewedAgent } from './agent-view';

describe('viewedAgent', () => {
  it.each([
    { offered: ['ben'], chosen: [], agent: 'ben' },
    { offered: ['ann', 'ben'], chosen: ['ben'], agent: 'ben' },
    { offered: ['ann', 'ben'], chosen: ['ben', 'stranger'], agent: 'ben' },
    { offered: ['ann', 'ben'], chosen: ['stranger'], agent: undefined },
    { offered: ['ann', 'ben', 'cara'], chosen: ['ann', 'ben'], agent: undefined },
    { offered: [], chosen: [], agent: undefined },
  ])('of $offered with $chosen chosen is $agent', ({ offered, chosen, agent }) => {
    const entries = offered.map((Id) => ({ Id, Name: Id }));
    const items = withChosenValues('SalesReps', chosen, [barItem('SalesReps', '', entries)]);
    expect(viewedAgent(filterChange(items, InOut.IN))).toBe(agent);
  });
});
