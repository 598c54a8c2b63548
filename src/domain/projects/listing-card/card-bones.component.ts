import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Keeps the places of the slider and the first cards of a project list until they have come. */
@Component({
  selector: 'app-card-bones',
  template: `
    @for (card of ['full', '', '', '']; track $index) {
      <div class="nv-card {{ card }}">
        <div class="nv-bone picture"></div>
        <div class="info">
          @for (line of ['name', 'from', 'price', 'place', 'tags']; track line) {
            <i class="nv-bone"></i>
          }
        </div>
      </div>
      @if ($first) {
        <div class="nv-bone title"></div>
      }
    }
  `,
  styleUrl: './card-bones.component.scss',
  host: { role: 'status', 'aria-busy': 'true' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardBonesComponent {}
