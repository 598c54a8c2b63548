import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { addLeadPrompt } from '#domain/dashboard-ui/add-lead-prompt';
import { NvPagerComponent } from '#domain/dashboard-ui/pager/pager.component';
import { PlaceholderComponent } from '#domain/dashboard-ui/placeholder/placeholder.component';
import { NvSummaryComponent } from '#domain/dashboard-ui/summary/summary.component';
import { worded } from '#domain/dashboard/figures/verdicts';
import { NvPeriodComponent } from '#shared/ui/period/period.component';
import { NvWidgetLoadingComponent } from '#shared/ui/widget-loading/widget-loading.component';
import { HomeLinks } from '../home-links';
import { HomeScope } from '../home-scope';
import { SectionComponent } from '../section/section.component';
import { LeadStatsWidgets } from './lead-stats-widgets';
import { MeasureComponent } from './measure.component';

/** The work on leads in a period: for one project at a time, and over all of them. */
@Component({
  selector: 'app-lead-stats-tab',
  imports: [
    MeasureComponent,
    NvPagerComponent,
    NvPeriodComponent,
    NvSummaryComponent,
    NvWidgetLoadingComponent,
    PlaceholderComponent,
    SectionComponent,
    TranslatePipe,
  ],
  templateUrl: './lead-stats-tab.component.html',
  styleUrl: './lead-stats-tab.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadStatsTabComponent {
  private readonly translation = inject(TranslationService);
  private readonly noLeads = addLeadPrompt('txt_NoLeadsYetLink');

  protected readonly scope = inject(HomeScope);
  protected readonly links = inject(HomeLinks);
  protected readonly widgets = inject(LeadStatsWidgets);
  protected readonly isDesktop = inject(Viewport).isDesktop;

  protected readonly summaryHeading = computed(() => {
    if (!this.scope.isManager()) return this.text('lbl_Summary');
    const agents = this.scope.filter.filterData().getSelectedAgentsCount();
    return `${this.text('lbl_TeamSummary')} (${agents} ${this.text('lbl_SalesReps')})`;
  });
  protected readonly summaryZeroState = computed(() => {
    const { zeroState, message } = this.widgets.summaryObj.data() ?? {};
    return zeroState && message ? worded(this.noLeads, message) : undefined;
  });

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
