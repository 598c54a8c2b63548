import { sum } from '#core/functions/lists';
import type { ProgressRow } from '#domain/dashboard/figures/progress-row';
import type { LostLeadGroup } from '#domain/dashboard/lead-figures';

/** How the service groups lost leads. */
export const DrillDownBy = { STAGE: 1, REASON: 2 } as const;
export type DrillDownBy = (typeof DrillDownBy)[keyof typeof DrillDownBy];

export interface LostLeads {
  /** The translation key of the rows' heading. */
  titleKey: string;
  rows: ProgressRow[];
  total: number;
}

/** The groups as progress rows. Only reasons are ranked. */
export function lostLeads(groups: readonly LostLeadGroup[], by: DrillDownBy): LostLeads {
  const rows = groups.map((group, index) => ({
    Rank: by === DrillDownBy.REASON ? index + 1 : undefined,
    Name: group.ParentDetail,
    Value: group.Percentage / 100,
    DisplayText: group.CountText,
    details: group.ChildDetails?.map((child) => ({
      Name: child.ChildDetail,
      Value: child.CountText,
    })),
  }));
  const titleKey = by === DrillDownBy.REASON ? 'lbl_Reason' : 'lbl_LeadStage';
  return { titleKey, rows, total: sum(groups.map(({ Count = 0 }) => Count)) };
}
