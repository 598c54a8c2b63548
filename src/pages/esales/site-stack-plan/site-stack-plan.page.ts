import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import type { ShareKind } from '#core/constants/share-codes';
import type { MenuOption } from '#core/models/menu-option';
import { Viewport } from '#core/platform/viewport';
import { Sharing } from '#core/sharing/sharing';
import { ProjectService } from '#domain/projects/project.service';
import { NvRegisterFooterComponent } from '#domain/projects/register-footer/register-footer.component';
import { pageProject } from '#domain/projects/selection/page-project';
import { SharedAddresses } from '#domain/projects/shared-addresses';
import { PictureDirective } from '#domain/projects/slides/picture.directive';
import type { SitePlanEntry, StackPlan } from '#domain/units/plan-list';
import { projectPlans } from '#domain/units/project-plans';
import {
  planHubLink,
  sitePlanLink,
  stackPlanLink,
  towersOverviewLink,
} from '#domain/units/unit-links';
import { NvExpandDirective } from '#shared/directives/expand.directive';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { opensSeparately } from '#shared/page/page-state';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { ZoomFrameComponent } from '#shared/ui/zoom-frame/zoom-frame.component';
import { PlanRowsComponent } from './plan-rows.component';
import { planSections } from './plan-sections';

/** Lists every plan of the selected project, and opens them. */
@Component({
  selector: 'app-site-stack-plan',
  imports: [
    PAGE_FRAME,
    IonFooter,
    LoadFailureComponent,
    NvEllipsisMenuComponent,
    NvExpandDirective,
    NvRegisterFooterComponent,
    NvScrollStyleDirective,
    NvZeroStateComponent,
    PictureDirective,
    PlanRowsComponent,
    ScrollTopComponent,
    ZoomFrameComponent,
  ],
  templateUrl: './site-stack-plan.page.html',
  styleUrl: './site-stack-plan.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SiteStackPlanPage {
  private readonly addresses = inject(SharedAddresses);
  private readonly navigator = pageNavigator();
  private readonly plans = projectPlans();
  /** The route's guard has made sure of it. */
  private readonly project = inject(ProjectService).selectedProject!;

  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly ellipsisItems = inject(Sharing).options();
  /** None until the request has ended, well or not. */
  protected readonly sections = computed(() =>
    this.plans.reply() || this.plans.failed() ? planSections(this.plans.reply()) : undefined,
  );

  protected readonly failed = this.plans.failed;

  constructor() {
    pageProject(this.project);
    addBreadcrumb('lbl_SiteAndStackPlan');
    opensSeparately(planHubLink);
    this.load();
  }

  protected load(): void {
    void this.plans.load(this.project);
  }

  protected openSitePlan({ Id }: SitePlanEntry): void {
    const siteplans = this.plans.sitePlansOf(this.plans.reply());
    const selectedSiteplan = siteplans.find((plan) => plan.Id === Id)!;
    const link = sitePlanLink.at({ id: this.project.Id, siteid: Id });
    void this.navigator.open(link, { selectedSiteplan, siteplans });
  }

  protected openStackPlan(selectedStackplan: StackPlan): void {
    const link = stackPlanLink.at({ id: this.project.Id, stackid: selectedStackplan.Id });
    const stackplans = this.sections()?.stackplans ?? [];
    void this.navigator.open(link, { selectedStackplan, stackplans });
  }

  protected gotoStackplanOverview(): void {
    void this.navigator.open(towersOverviewLink.at({ id: this.project.Id, embed: 'full' }));
  }

  protected share({ value }: MenuOption): void {
    this.addresses.shareProject(value as ShareKind, this.project.Id);
  }
}
