import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { roundTo } from '#core/functions/amounts';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TrendComponent } from '#domain/dashboard-ui/trend/trend.component';
import type { TeamSummaryRow } from '#domain/dashboard/lead-figures';

interface TeamSummaryCell {
  count?: number;
  /** The change against the period before. */
  percent?: number;
  /** How many percent of the leads got that far. */
  tag?: number;
}

/** The table of each agent's leads, visits and conversions. */
@Component({
  selector: 'app-nv-team-summary-detail',
  imports: [TranslatePipe, TrendComponent],
  templateUrl: './team-summary-detail.component.html',
  styleUrl: './team-summary-detail.component.scss',
  host: { class: 'nv-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvTeamSummaryDetailComponent {
  readonly data = input<readonly TeamSummaryRow[] | undefined>([]);
  readonly showTrend = input(true);

  protected readonly headers = [
    'lbl_NewLeads',
    'lbl_TotalLeads',
    'lbl_SalesGalleryLeads',
    'lbl_ConvertedLeads',
  ];
  protected readonly rows = computed(() =>
    (this.data() ?? []).map((row) => ({ name: row.AgentName, cols: cellsOf(row) })),
  );
}

function cellsOf(row: TeamSummaryRow): TeamSummaryCell[] {
  const share = (percent?: number) => roundTo(Math.abs(percent ?? 0));
  return [
    { count: row.NewLeads, percent: row.NewLeadTrend },
    { count: row.TotalLeads, percent: row.TotalLeadsTrend },
    { count: row.Appointments, percent: row.AppointmentsTrend, tag: share(row.AppointmentsConv) },
    { count: row.Completed, percent: row.CompletedTrend, tag: share(row.CompletedConv) },
  ];
}
