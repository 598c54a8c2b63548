import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  viewChild,
} from '@angular/core';
import { Router } from '@angular/router';
import { LeadAnalyticsEvent } from '#core/constants/analytics/analytics-events';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { LeadDetailTab } from '#core/constants/lead-codes';
import { TranslationService } from '#core/translation/translation.service';
import { LeadService } from '#domain/leads/lead.service';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { NvRadioTabComponent } from '#shared/ui/radio-tab/radio-tab.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { DetailsTabComponent } from './sections/details-tab.component';
import { LeadAddButtonComponent } from './sections/lead-add-button.component';
import { LeadHeaderComponent } from './sections/lead-header.component';
import { LeadOriginComponent } from './sections/lead-origin.component';
import { ProductivityTabComponent } from './sections/productivity-tab.component';
import { TasksTabComponent } from './sections/tasks-tab.component';
import { TimelineTabComponent } from './sections/timeline-tab.component';
import { UnitsTabComponent } from './sections/units-tab.component';
import { CallLogs } from './state/call-logs';
import { keepFresh } from './state/keep-fresh';
import { LeadCommands } from './state/lead-commands';
import { LeadInterests } from './state/lead-interests';
import { LeadProject } from './state/lead-project';
import { LeadTasks } from './state/lead-tasks';
import { LeadView } from './state/lead-view';
import { OpenLead } from './state/open-lead';
import { Productivity } from './state/productivity';
import { Timeline } from './state/timeline';

/** Everything about one lead. The page is the frame: `state/` loads and keeps the data, `sections/` displays it. */
@Component({
  selector: 'app-lead-detail',
  imports: [
    PAGE_FRAME,
    DetailsTabComponent,
    LeadAddButtonComponent,
    LeadHeaderComponent,
    LeadOriginComponent,
    NvRadioTabComponent,
    NvScrollStyleDirective,
    NvZeroStateComponent,
    ProductivityTabComponent,
    ScrollTopComponent,
    TasksTabComponent,
    TimelineTabComponent,
    UnitsTabComponent,
  ],
  providers: [
    CallLogs,
    LeadCommands,
    LeadInterests,
    LeadProject,
    LeadTasks,
    LeadView,
    OpenLead,
    Productivity,
    Timeline,
  ],
  templateUrl: './lead-detail.page.html',
  styleUrl: './lead-detail.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadDetailPage {
  protected readonly open = inject(OpenLead);
  protected readonly view = inject(LeadView);
  protected readonly commands = inject(LeadCommands);
  protected readonly navigator = pageNavigator();
  private readonly translation = inject(TranslationService);
  private readonly tabArea = viewChild<ElementRef<HTMLElement>>('tabArea');
  protected readonly Tab = LeadDetailTab;

  protected readonly error = computed<ZeroStateData>(() => ({
    titleIcon: 'owicon-warning-o',
    title: this.translation.translate('lbl_Error'),
    body: this.open.errorText() || this.translation.translate('lbl_ErrorProcessingRequest'),
    actionType: ZeroStateActionType.BUTTON,
    actionText: this.translation.translate('lbl_Back'),
    actionIcon: 'owicon-arrow-left',
  }));

  constructor() {
    addBreadcrumb('lbl_Lead', () => this.open.lead()?.Name);
    keepFresh();
    if (!this.view.isSwitched)
      inject(LeadService).createGA(LeadAnalyticsEvent.LEAD_DEATIL_VIEW, inject(Router).url);
    this.open.reload();
  }

  /** A tab starts at its top, however far the last one was scrolled. */
  protected selectTab(tab: LeadDetailTab): void {
    const area = this.tabArea()?.nativeElement;
    const top = (element?: Element | null) => element?.getBoundingClientRect().top ?? 0;
    if (top(area) < top(area?.closest('ion-content'))) area?.scrollIntoView();
    this.view.selectTab(tab);
  }
}
