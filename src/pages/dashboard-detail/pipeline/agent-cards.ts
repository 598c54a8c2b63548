import { EmptyGuid } from '#core/constants/lead-codes';
import { listed } from '#domain/dashboard/figures/verdicts';
import type { LeadPipelineCard, TeamPipelineReply } from '#domain/dashboard/lead-figures';
import type { ListPage } from '#shared/page/paged-list';

/** How many agents are asked for at a time. */
export const PAGE_SIZE = 10;

/** One page of the agents' cards. */
export interface AgentCards extends ListPage<LeadPipelineCard> {
  /** The leads without an agent, with only the stages that have some. */
  unassigned?: LeadPipelineCard;
}

/** Separates the unassigned leads from a page, since they don't count towards its size. It throws for a failure. */
export function agentCards(reply: TeamPipelineReply): AgentCards {
  const cards = listed(reply, reply.AgentPipeline).map((card) => ({
    ...card,
    PipelineInfo: card.PipelineInfo ?? [],
  }));
  const nobodys = cards.find(({ AgentId }) => AgentId === EmptyGuid);
  const items = cards.filter((card) => card !== nobodys);
  const PipelineInfo = nobodys?.PipelineInfo.filter(({ Count }) => Count);
  return {
    items,
    isLast: items.length < PAGE_SIZE,
    unassigned: nobodys && { ...nobodys, Unassigned: true, PipelineInfo },
  };
}
