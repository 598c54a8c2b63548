import { answered, RefusedError } from '#core/functions/reply-codes';
import type {
  FunnelReply,
  FunnelStage,
  LeadPipelineCard,
  PipelineReply,
  UnassignedLeadsEntry,
  UnassignedLeadsReply,
} from '../lead-figures';
import { listed, needed } from './verdicts';

/** The projects that have leads without an agent; it throws for a failure. */
export function unassignedLeads(reply: UnassignedLeadsReply): {
  rows: UnassignedLeadsEntry[];
  count: number;
} {
  return { rows: listed(reply, reply.UnassignedLeads), count: reply.TotalCount ?? 0 };
}

/** A project's active leads; it throws for a reply without stages. */
export function pipeline(reply: PipelineReply): LeadPipelineCard {
  return { ...reply, PipelineInfo: needed(reply, reply.PipelineInfo) };
}

/** The funnel's stages and sums; it throws for a failing code or an `Error`. Only an empty list means "no leads". */
export function funnel(reply: FunnelReply): {
  funnelStages?: FunnelStage[] | null;
  summary: FunnelReply;
} {
  if (reply.Error) throw new RefusedError(reply);
  return { funnelStages: answered(reply).ListStageDetails, summary: reply };
}
