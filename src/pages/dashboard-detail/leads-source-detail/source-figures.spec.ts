import { signal } from '@angular/core';
import type { SourceGroup, SourcesReply } from '#domain/dashboard/lead-figures';
import { answeredChart, shownOf, sourceChart, sourceList } from './source-figures';

describe('the figures of lead sources', () => {
  it('keep the last list for a group that the reply lacks, but never that of another reply', () => {
    const All = [{ Name: 'Walk-in', Percentage: 12.5004, Count: 3, Rank: 1 }];
    const reply = signal<SourcesReply | undefined>({ All, AllTotal: 12, Online: null });
    const group = signal<SourceGroup>('All');
    const shown = shownOf(reply, group, sourceList);
    expect(shown()).toMatchObject({
      count: 12,
      rows: [{ DisplayText: '12.5% (3 Leads)', Value: 0.125004 }],
    });

    group.set('Online');
    expect(shown()?.count).toBe(12);
    reply.set({ All, AllTotal: 40 });
    expect(shown()).toBeUndefined();
  });

  it('are 0 where the service leaves them out', () => {
    const reply = { All: [{ Name: 'Portal', GroupName: 'Mon', Rank: 1 }] };
    expect(sourceList(reply, 'All')?.rows).toMatchObject([{ DisplayText: '0% (0 Leads)' }]);
    expect(sourceChart(reply, 'All')?.chartData).toEqual([{ data: [0] }]);
  });

  it('treat a chart’s zero state without a message as a failure', () => {
    expect(() => answeredChart({ Code: '2', CustomMessage: { Title: 'None' } })).not.toThrow();
    expect(() => answeredChart({ Code: '2' })).toThrow();
    expect(() => answeredChart({ Code: '1', All: [] })).toThrow();
  });
});
