import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { Place } from '#core/functions/distance-calculator';
import { type MapPlace, pin } from './map-place';
import { surroundings } from './surroundings';

/** A map without streets: the surroundings of a place, with circles for walking times. */
@Component({
  selector: 'app-plain-map',
  template: `
    @for (ring of around().rings; track ring.minutes) {
      <span class="ring nv-tiny" [style.--radius]="ring.radius">{{ ring.minutes }} mins</span>
    }
    @for (spot of around().spots; track spot.place) {
      <!-- Whoever uses the keyboard has the list. -->
      <button
        type="button"
        tabindex="-1"
        [attr.aria-label]="spot.place.name"
        [class.chosen]="spot.place === chosen()"
        [style.--right]="spot.right"
        [style.--down]="spot.down"
        (click)="placeTapped.emit(spot.place)"
      >
        <img [src]="spot.place.picture" alt="" />
      </button>
    }
    <img class="pin" [src]="pin" alt="" />
    @if (chosen(); as place) {
      <div class="about">
        <p>{{ place.name }}</p>
        <p>{{ place.walkingDistance }}</p>
        <p>{{ place.walkingTime }}</p>
      </div>
    }
  `,
  styleUrl: './plain-map.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlainMapComponent {
  readonly center = input.required<Place>();
  readonly places = input<readonly MapPlace[]>([]);
  /** The place whose info is shown. */
  readonly chosen = input<MapPlace>();
  readonly placeTapped = output<MapPlace>();

  protected readonly pin = pin;
  protected readonly around = computed(() => surroundings(this.center(), this.places()));
}
