import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { PageNavigator } from '#core/navigation/page-navigator';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { PictureDirective } from '#domain/projects/slides/picture.directive';
import { projectPlans } from '#domain/units/project-plans';
import { sitePlanLink } from '#domain/units/unit-links';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { ZoomFrameComponent } from '#shared/ui/zoom-frame/zoom-frame.component';
import { ProjectDetailState } from '../project-detail-state';

/** The picture of a project's site, and a link to all of its plans. */
@Component({
  selector: 'app-featured-site-plan',
  imports: [
    LoadFailureComponent,
    NvZeroStateComponent,
    PictureDirective,
    TranslatePipe,
    ZoomFrameComponent,
  ],
  template: `
    <h2 class="nv-heading">
      <i class="nv-icon-small owicon-building" aria-hidden="true"></i>
      {{ 'lbl_SitePlan' | translate }}
    </h2>
    @if (project().FeatureSitePlan; as plan) {
      <app-zoom-frame whole [label]="'lbl_SitePlan' | translate" (opened)="viewSiteplanFile()">
        @if (plan.ImageUrl) {
          <img appPicture alt="" [src]="plan.ImageUrl" />
        }
      </app-zoom-frame>
    } @else if (!project().IsMediaLoaded) {
      <app-load-failure textKey="lbl_ErrorLoadMedia" (reload)="reload.emit()" />
    } @else {
      <app-nv-zero-state
        [data]="{ titleIcon: 'owicon-floorplan', title: 'lbl_NoSitePlanAvailable' | translate }"
      />
    }
    <button type="button" class="nv-more" (click)="detail.openPlans()">
      {{ 'lbl_ViewSitePlan' | translate }}
      <i class="owicon-arrow-right" aria-hidden="true"></i>
    </button>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SitePlanComponent {
  readonly project = input.required<ProjectRecord>();
  /** The user asks for the project's media again. */
  readonly reload = output();

  protected readonly detail = inject(ProjectDetailState);
  private readonly plans = projectPlans();
  private readonly navigator = inject(PageNavigator);

  /** Opens the plan, with the project's other plans to change to. */
  protected async viewSiteplanFile(): Promise<void> {
    const { Id: id, FeatureSitePlan: selectedSiteplan } = this.project();
    if (!selectedSiteplan?.Id) return;
    const reply = await this.plans.load(this.project());
    // Without the list the plan still opens, by itself.
    if (!reply && !this.plans.failed()) return;
    const link = sitePlanLink.at({ id, siteid: selectedSiteplan.Id });
    await this.navigator.open(link, { selectedSiteplan, siteplans: this.plans.sitePlansOf(reply) });
  }
}
