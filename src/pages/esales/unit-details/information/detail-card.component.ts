import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvImageViewerComponent } from '#domain/projects/image-viewer/image-viewer.component';
import type { UnitDetailRow } from '../unit-facts';

/** The unit's configured fields, with its floor plan. */
@Component({
  selector: 'app-detail-card',
  imports: [NvImageViewerComponent, TranslatePipe],
  template: `
    <h2>{{ 'lbl_UnitDetails' | translate }}</h2>
    <dl class="nv-lines">
      @for (row of rows(); track $index) {
        @let isPlan = typeof row.icon === 'string';
        <div [class.plan]="isPlan">
          <dt>{{ row.text }}</dt>
          <dd>{{ row.value }}</dd>
          @if (isPlan) {
            <dd class="picture">
              <app-nv-image-viewer [imageViewer]="{ ImageUrl: row.icon, Name: row.value }" />
            </dd>
          }
        </div>
      }
    </dl>
  `,
  styles: `
    :host {
      padding: var(--nv-4) var(--nv-4) var(--nv-1);
    }

    dl {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
    }

    .plan {
      flex-wrap: wrap;
    }

    .picture {
      width: 100%;
      height: 228px;
    }

    @media (min-width: 959px) {
      .plan {
        order: 1;
      }

      .picture {
        height: 320px;
      }
    }
  `,
  host: { class: 'nv-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DetailCardComponent {
  readonly rows = input.required<readonly UnitDetailRow[]>();
}
