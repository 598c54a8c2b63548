import { describe, expect, it } from 'vitest';
import { EmptyGuid } from '#core/constants/lead-codes';
import { TaskListKind } from '#core/constants/task-codes';
import type { RankingRow } from '../sales-figures';
import { inventory } from './inventory';
import { funnel, pipeline, unassignedLeads } from './lead-counts';
import { ownAcceptanceRate, ownFirstContactTime } from './own-metrics';
import { salesRanking, teamRanking, withAgentGroups } from './rankings';
import { salesChart } from './sales-chart';
import { leadSummary, salesSummary } from './summaries';
import { overdueAgents, taskList } from './task-lists';

const row = (Id: string): RankingRow => ({ Id, Name: Id, Value: 1 });
const CustomMessage = { Title: 'Nothing yet', Body: 'Come back later.' };

describe('what puts a widget in error', () => {
  it.each<[string, () => unknown]>([
    ['unassigned leads with a failing code', () => unassignedLeads({ Code: '1' })],
    ['overdue agents with a failing code', () => overdueAgents({ Code: '1', AgentTaskDetail: [] })],
    ['tasks that pass without lists', () => taskList({ Code: '0', TaskLists: null }, 0)],
    ['a pipeline without stages', () => pipeline({ Code: '0', PipelineInfo: null })],
    ['a funnel with an error', () => funnel({ Code: '0', Error: {}, ListStageDetails: [] })],
    ['an inventory without charts', () => inventory({ Code: '0', TotalChartItems: 3 })],
    ['a sales summary with a failing code', () => salesSummary({ Code: '1', Sections: [] })],
    ['a chart with a failing code', () => salesChart({ Code: '1' }, 1)],
    ['a ranking by sales with a failing code', () => salesRanking({ Code: '1' })],
    ['a ranking of the team with a failing code', () => teamRanking({ Code: '1' })],
    ['a lead summary without sections', () => leadSummary({ Code: '2', CustomMessage })],
    ['an acceptance rate with a failing code', () => ownAcceptanceRate({ Code: '1' })],
    ['a first-contact time with a failing code', () => ownFirstContactTime({ Code: '1' })],
  ])('%s', (_, read) => expect(read).toThrow());
});

describe('figures of a reply', () => {
  it('takes the tasks of the kind that was asked for', () => {
    const TaskLists = [
      { Key: -1, Title: 'Overdue', Count: 5, Tasks: null },
      { Key: 1, Title: 'Other', Count: 2 },
    ];
    const reply = { Code: '0', TaskLists };
    expect(taskList(reply, TaskListKind.Overdue)).toEqual({
      tasks: [],
      count: 5,
      title: 'Overdue',
    });
    expect(taskList(reply, TaskListKind.ToDo)).toEqual({ tasks: [], count: 0 });
  });

  it.each([
    ['has overdue tasks', () => overdueAgents({ Error: { Code: '2' } })],
    ['waits for an agent', () => unassignedLeads({ Code: '0', UnassignedLeads: null })],
    [
      'is said to wait',
      () => unassignedLeads({ Code: '0', Error: { Code: '2', Message: 'None' } }),
    ],
  ])('has an answer when nobody %s', (_, read) => {
    expect(read()).toEqual({ rows: [], count: 0 });
  });

  it.each([
    [[{ Key: 1, Title: 'Today' }], 'Today', true],
    [[{ Key: 2, Title: 'Today' }], 'Today', false],
    [null, undefined, false],
  ])('reads the suggestion of an empty day from %j', (TaskLists, title, suggestsNewLead) => {
    const reply = { Code: '0', Error: { Code: '2' }, TaskLists, CustomMessage };
    expect(taskList(reply, TaskListKind.ToDo)).toEqual({
      tasks: [],
      count: 0,
      title,
      zeroState: { message: CustomMessage, suggestsNewLead },
    });
  });

  it('reads what the service leaves out, or sends as null, as zero', () => {
    for (const today of [{ Count: 2 }, { Key: null, Count: 2 }])
      expect(taskList({ Code: '0', TaskLists: [today] }, TaskListKind.ToDo).count).toBe(2);
    const { sections } = leadSummary({ Sections: [{ Desc: 'Won', Section: 4 }] });
    expect(sections).toMatchObject([{ Value: 0 }]);
  });

  it('sets the share apart in the second section of the lead summary only', () => {
    const Sections = [1, 2].map((Section) => ({ Section, Value: 9, Desc: 'Met (37%)', Trend: -1 }));
    expect(leadSummary({ Sections }).sections).toMatchObject([
      { Desc: 'Met (37%)', Icon: 'owicon-down-circled' },
      { Desc: 'Met ', DescRemaining: '(37%)' },
    ]);
  });

  it('draws bars for a success, and none for a zero state', () => {
    const reply = { Values: [3, 5], Labels: ['Jan', 'Feb'], SubTitle: 'Value', CustomMessage };
    expect(salesChart({ ...reply, Code: '0' }, 4).chart).toMatchObject({
      chartData: [{ data: [3, 5] }],
      xLabelsLimit: 5,
    });
    expect(salesChart({ ...reply, Code: '2' }, 4)).toEqual({
      title: 'Value',
      message: CustomMessage,
    });
  });

  it.each([
    ['0', 7, { rows: [{ showBest: true }], count: 7, hasMore: true, zeroState: false }],
    ['0', 1, { count: 1, hasMore: false }],
    ['2', 7, { rows: [], count: 0, hasMore: false, zeroState: true }],
  ])('ranks sales with code %s and a total of %i', (Code, TotalChartCount, ranking) => {
    const reply = { Code, TotalChartCount, ProjectPerformances: [row('a')] };
    expect(salesRanking(reply)).toMatchObject(ranking);
  });

  it('shows the message of a team ranking only for a zero state', () => {
    const messages = ['0', '2'].map((Code) => teamRanking({ Code, Message: 'None' }));
    expect(messages.map(({ zeroStateMessage }) => zeroStateMessage)).toEqual([undefined, 'None']);
  });

  it.each([
    [
      ['a', 'b', EmptyGuid, EmptyGuid],
      ['Internal Agents', undefined, 'External Agencies', undefined],
    ],
    [
      [EmptyGuid, 'c'],
      ['External Agencies', undefined],
    ],
  ])('heads agents and agencies in %j', (ids, groups) => {
    expect(withAgentGroups(ids.map(row)).map(({ group }) => group)).toEqual(groups);
  });

  it('reads missing values of a metric as zero, and rounds the others', () => {
    const reply = { Code: '2', Message: 'No offers yet', AverageValue: 200 / 3 };
    expect(ownAcceptanceRate(reply)).toMatchObject({
      metricValues: { you: 0, best: 0, youText: '0 %', bestText: '0 %', avgText: '66.67 %' },
      zeroStateMessage: 'No offers yet',
    });
    expect(ownFirstContactTime(reply).metricValues.youText).toBe('0 min');
  });
});
