import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import {
  availableUnitsOf,
  type FloorPlanRecord,
} from '#domain/projects/floor-plan/floor-plan-record';
import { FloorPlanComponent } from '#domain/projects/floor-plan/floor-plan.component';
import { floorPlanCompareLink } from '#domain/projects/project-links';
import { unitListLink } from '#domain/units/unit-links';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { fullScreen } from '#shared/page/full-screen';
import { withoutOfferBubble } from '#shared/page/offer-bubble';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';

/** Two floor plans side by side, over the whole screen. */
@Component({
  selector: 'app-floor-plan-compare',
  imports: [PAGE_FRAME, FloorPlanComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <div class="bar">
          <app-close-button (click)="navigator.back()" />
          <ion-title>{{ 'lbl_CompareFloorPlans' | translate }}</ion-title>
        </div>
      </ion-toolbar>
    </ion-header>

    <ion-content>
      <div class="plans">
        @for (plan of floorPlans(); track plan.Id) {
          <app-floor-plan compare [floorPlan]="plan" (unitListingLink)="showUnits($event)" />
        }
      </div>
    </ion-content>
  `,
  styleUrl: './floor-plan-compare.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FloorPlanComparePage {
  private readonly state = pageState(floorPlanCompareLink);

  protected readonly navigator = pageNavigator();
  protected readonly floorPlans = computed(() => this.state()?.selectedFloorPlans ?? []);

  constructor() {
    addBreadcrumb();
    fullScreen();
    withoutOfferBubble();
  }

  protected showUnits(plan: FloorPlanRecord): void {
    void this.navigator.open(unitListLink, { filter: availableUnitsOf(plan) });
  }
}
