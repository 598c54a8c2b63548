import { answered } from '#core/functions/reply-codes';
import type { CustomMessage } from '#core/models/service-response';
import type { SummaryReply, SummarySection } from '../sales-figures';
import { isZeroState, needed } from './verdicts';

/** The section of the lead summary whose label ends in a share, such as "Contacted (37%)". */
const SECTION_WITH_SHARE = 2;

/** The key figures of a period. */
export interface Summary {
  sections: SummarySection[];
  /** Nothing happened in the period; `message` may say so. */
  zeroState: boolean;
  message?: CustomMessage;
  /** The user may see how many units were sold, but not for how much. */
  hideSalesValue: boolean;
}

/** The icon class of a figure that has risen, fallen or stayed. */
export function trendIcon(trend = 0): string {
  if (trend < 0) return 'owicon-down-circled';
  return trend > 0 ? 'owicon-up-circled' : 'owicon-minus-circled';
}

/** The summary of sales; it throws for a failing code. */
export function salesSummary(reply: SummaryReply): Summary {
  return summaryOf(reply, answered(reply).Sections ?? []);
}

/** The summary of leads; it throws for a reply without sections. */
export function leadSummary(reply: SummaryReply): Summary {
  return summaryOf(reply, needed(reply, reply.Sections).map(withShareApart));
}

function summaryOf(reply: SummaryReply, sections: readonly SummarySection[]): Summary {
  return {
    sections: sections.map((section) => ({
      ...section,
      Value: section.Value ?? 0,
      Icon: trendIcon(section.Trend),
    })),
    zeroState: isZeroState(reply),
    message: reply.CustomMessage,
    hideSalesValue: !!reply.HideSaleValue,
  };
}

function withShareApart(section: SummarySection): SummarySection {
  const label = section.Desc ?? '';
  const start = section.Section === SECTION_WITH_SHARE ? label.indexOf('(') : -1;
  if (start < 0) return section;
  return { ...section, Desc: label.slice(0, start), DescRemaining: label.slice(start) };
}
