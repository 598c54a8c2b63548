import { ChangeDetectionStrategy, Component, DestroyRef, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { LoadingService } from '../../../../core/feedback/loading.service';
import { RoutePaths } from '../../../../core/constants/route-paths';
import { fillRoute } from '../../../../core/functions/routes';
import { TranslatePipe } from '../../../../core/translation/translate.pipe';
import type { ProjectRecord } from '../../../../domain/projects/records/project-record';
import { PictureDirective } from '../../../../domain/projects/slides/picture.directive';
import { NvZeroStateComponent } from '../../../../shared/ui/zero-state/zero-state.component';
import { OpenProject } from '../open-project';
import { ZoomFrameComponent } from '../zoom-frame.component';
import { SitePlanList } from './site-plan-list';

/** The picture of a project's ground, and the way to all of its plans. */
@Component({
  selector: 'app-site-plan',
  imports: [NvZeroStateComponent, PictureDirective, TranslatePipe, ZoomFrameComponent],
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
    } @else {
      <app-nv-zero-state
        [data]="{ titleIcon: 'owicon-floorplan', title: 'lbl_NoSitePlanAvailable' | translate }"
      />
    }
    <button type="button" class="nv-more" (click)="open.routeTo('site-stack-plan')">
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

  protected readonly open = inject(OpenProject);
  private readonly plans = inject(SitePlanList);
  private readonly loading = inject(LoadingService);
  private readonly router = inject(Router);
  private readonly page = inject(DestroyRef);

  /** Opens the plan, with the project's other plans to change to. */
  protected async viewSiteplanFile(): Promise<void> {
    const { Id, FeatureSitePlan } = this.project();
    if (!FeatureSitePlan?.Id) return;
    void this.loading.showLoading();
    const siteplans = await this.plans.load(this.project());
    void this.loading.hideLoading();
    if (this.page.destroyed) return;
    const route = fillRoute(RoutePaths.SITEPLAN, [
      { value: 'id', text: Id },
      { value: 'siteid', text: FeatureSitePlan.Id },
    ]);
    const state = { selectedSiteplan: FeatureSitePlan, siteplans };
    await this.router.navigateByUrl(`/${route}`, { state });
  }
}
