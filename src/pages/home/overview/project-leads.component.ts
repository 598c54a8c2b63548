import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { NvFunnelComponent } from '#domain/dashboard-ui/funnel/funnel.component';
import { NvLeadPipelineComponent } from '#domain/dashboard-ui/lead-pipeline/lead-pipeline.component';
import { NvPagerComponent } from '#domain/dashboard-ui/pager/pager.component';
import { PlaceholderComponent } from '#domain/dashboard-ui/placeholder/placeholder.component';
import { HomeLinks } from '../home-links';
import { HomeScope } from '../home-scope';
import { SectionComponent } from '../section/section.component';
import { OverviewWidgets } from './overview-widgets';

/** The pipeline and the funnel of one project at a time. */
@Component({
  selector: 'app-home-project-leads',
  imports: [
    NvFunnelComponent,
    NvLeadPipelineComponent,
    NvPagerComponent,
    PlaceholderComponent,
    SectionComponent,
    TranslatePipe,
  ],
  templateUrl: './project-leads.component.html',
  styleUrls: ['./halves.scss', './project-leads.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProjectLeadsComponent {
  protected readonly scope = inject(HomeScope);
  protected readonly widgets = inject(OverviewWidgets);
  protected readonly links = inject(HomeLinks);
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly idleToolTip = inject(GlobalService).getAgeingLeadLimitMessage(
    inject(TranslationService).translate('mesg_TipIdleLeads'),
  );
  /** Takes the place of both widgets when the projects couldn't be read. */
  protected readonly failedProjects = {
    loading: signal(false),
    error: signal(true),
    run: () => void this.scope.filter.retry(),
  };
  /** On a wide screen the link is in the box's header instead. */
  protected readonly cardHasLink = computed(() => this.scope.isManager() && !this.isDesktop());
}
