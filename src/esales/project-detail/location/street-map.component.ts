import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { AssetPaths } from '../../../core/constants/layout';
import { MapScript } from '../../../core/platform/map-script';
import { TranslatePipe } from '../../../core/translation/translate.pipe';

const PIN_SIZE = 30;

/** A map with a pin in its middle. Without the map service only the pin shows, on plain ground. */
@Component({
  selector: 'app-street-map',
  imports: [TranslatePipe],
  template: `
    @if (failed()) {
      <img alt="" [src]="pin" />
      <p class="nv-small nv-quiet">{{ 'The map is not available.' | translate }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      place-content: center;
      justify-items: center;
      gap: var(--nv-2);
      height: 100%;
    }

    img {
      width: 48px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StreetMapComponent implements OnInit {
  readonly latitude = input.required<number>();
  readonly longitude = input.required<number>();

  protected readonly pin = `${AssetPaths.images}pin.svg`;
  protected readonly failed = signal(false);
  private readonly script = inject(MapScript);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  ngOnInit(): void {
    this.loadMap().catch(() => this.failed.set(true));
  }

  private async loadMap(): Promise<void> {
    const maps = await this.script.load();
    const position = { lat: this.latitude(), lng: this.longitude() };
    const map = new maps.Map(this.element, {
      zoom: 15,
      center: position,
      gestureHandling: 'cooperative',
      fullscreenControl: false,
      disableDefaultUI: true,
    });
    new maps.Marker({
      map,
      position,
      icon: { url: this.pin, scaledSize: new maps.Size(PIN_SIZE, PIN_SIZE) },
    });
  }
}
