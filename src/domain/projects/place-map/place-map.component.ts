import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  effect,
  ElementRef,
  inject,
  input,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import type { Place } from '#core/functions/distance-calculator';
import { MapScript } from '#core/platform/map-script';
import type { MapPlace } from './map-place';
import { PlainMapComponent } from './plain-map.component';
import { StreetMap } from './street-map';

/** A place and its surroundings: on a street map, or without the map service by direction and distance. */
@Component({
  selector: 'app-place-map',
  imports: [PlainMapComponent],
  template: `
    <div #ground class="ground"></div>
    @if (missing(); as reason) {
      <app-plain-map
        [center]="center()"
        [places]="places()"
        [chosen]="chosen()"
        (placeTapped)="open($event)"
      />
      <p class="nv-tiny">{{ reason }}</p>
    }
  `,
  styleUrl: './place-map.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceMapComponent {
  /** Stays in the middle, with a pin. */
  readonly center = input.required<Place>();
  readonly places = input<readonly MapPlace[]>([]);
  /** Offers a look at the streets themselves. */
  readonly streetView = input(false, { transform: booleanAttribute });

  /** Why there is no street map. */
  protected readonly missing = signal('');
  /** The place whose info window is open; new places close it. */
  protected readonly chosen = linkedSignal<readonly MapPlace[], MapPlace | undefined>({
    source: this.places,
    computation: () => undefined,
  });
  private readonly script = inject(MapScript);
  private readonly ground = viewChild.required<ElementRef<HTMLElement>>('ground');
  private readonly streets = signal<StreetMap | undefined>(undefined);

  constructor() {
    afterNextRender(() => void this.loadMap());
    effect(() => this.streets()?.show(this.places()));
  }

  /** Opens the info window of one of the places. */
  open(place: MapPlace): void {
    this.chosen.set(place);
    this.streets()?.open(place);
  }

  private async loadMap(): Promise<void> {
    try {
      const library = await this.script.load();
      const ground = this.ground().nativeElement;
      const streets = new StreetMap(library, ground, this.center(), this.streetView());
      this.streets.set(streets);
    } catch {
      this.missing.set(
        this.script.available
          ? 'Streets are missing: the map could not be loaded.'
          : 'Streets are missing: the app has no map key.',
      );
    }
  }
}
