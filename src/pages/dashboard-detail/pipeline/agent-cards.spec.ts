import { EmptyGuid } from '#core/constants/lead-codes';
import { indexList } from '#core/functions/lists';
import { agentCards } from './agent-cards';

const agents = (count: number) => indexList(count).map((AgentId) => ({ AgentId }));
const stages = [0, 2].map((Count) => ({ Stage: `Has ${Count}`, StageId: Count, Count }));
const unassigned = { AgentId: EmptyGuid, PipelineInfo: stages };

describe('agentCards', () => {
  it.each([
    ['ten agents', agents(10), false],
    ['the unassigned leads and ten agents', [unassigned, ...agents(10)], false],
    ['nine agents and the unassigned leads', [...agents(9), unassigned], true],
  ])('finds out whether a page of %s is the last', (_, AgentPipeline, isLast) => {
    expect(agentCards({ AgentPipeline }).isLast).toBe(isLast);
  });

  it('takes a missing list for the page after the last agent, unless an error came with it', () => {
    expect(agentCards({ Code: '0', AgentPipeline: null })).toMatchObject({
      items: [],
      isLast: true,
    });
    expect(() => agentCards({ Code: '0', Error: { Message: 'Busy' } })).toThrow('Busy');
  });

  it('gives the unassigned leads a card without empty stages', () => {
    expect(agentCards({ AgentPipeline: [unassigned] })).toMatchObject({
      items: [],
      unassigned: { Unassigned: true, PipelineInfo: [{ Stage: 'Has 2' }] },
    });
  });
});
