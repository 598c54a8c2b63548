import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvBreadcrumbComponent } from '#shared/ui/breadcrumb/breadcrumb.component';

/** The breadcrumbs and the title of a booking's page on a wide screen. Projected buttons are beside the title. */
@Component({
  selector: 'app-booking-heading',
  imports: [NvBreadcrumbComponent, TranslatePipe],
  template: `
    <app-nv-breadcrumb />
    <div class="nv-row">
      <h1 class="nv-grow">{{ 'lbl_BookingDetails' | translate }}</h1>
      <ng-content />
    </div>
  `,
  styles: `
    :host {
      display: block;
      padding-block: 14px var(--nv-3);
    }

    .nv-row {
      min-height: 48px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingHeadingComponent {}
