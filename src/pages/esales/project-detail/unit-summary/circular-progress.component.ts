import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';

const RADIUS = 20;
const LENGTH = 2 * Math.PI * RADIUS;

/** A percentage as a ring around its figure. */
@Component({
  selector: 'app-nv-circular-progress',
  template: `
    <svg viewBox="0 0 48 48" aria-hidden="true">
      <circle cx="24" cy="24" [attr.r]="radius" />
      <circle class="part" cx="24" cy="24" [attr.r]="radius" [style.stroke-dasharray]="part()" />
    </svg>
    <span>{{ percent() }}%</span>
  `,
  styles: `
    :host {
      display: grid;
      place-items: center;
      flex: none;
      width: 3rem;
      height: 3rem;
      font: 600 0.75rem/1 var(--nv-font);

      > * {
        grid-area: 1 / 1;
      }
    }

    circle {
      fill: none;
      stroke: var(--nv-sunk);
      stroke-width: 4;
    }

    .part {
      stroke: var(--nv-online);
      transform: rotate(-90deg);
      transform-origin: center;
      transition: stroke-dasharray 300ms;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvCircularProgressComponent {
  readonly percent = input.required({ transform: Math.round });

  protected readonly radius = RADIUS;
  protected readonly part = computed(() => `${(this.percent() / 100) * LENGTH} ${LENGTH}`);
}
