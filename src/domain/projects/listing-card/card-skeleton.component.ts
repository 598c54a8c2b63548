import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Placeholders for the slider and the first cards of a project list until they have loaded. */
@Component({
  selector: 'app-card-skeleton',
  template: `
    @for (card of ['full', '', '', '']; track $index) {
      <div class="nv-card {{ card }}">
        <div class="nv-skeleton picture"></div>
        <div class="info">
          @for (line of ['name', 'from', 'price', 'place', 'tags']; track line) {
            <i class="nv-skeleton"></i>
          }
        </div>
      </div>
      @if ($first) {
        <div class="nv-skeleton title"></div>
      }
    }
  `,
  styleUrl: './card-skeleton.component.scss',
  host: { role: 'status', 'aria-busy': 'true' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardSkeletonComponent {}
