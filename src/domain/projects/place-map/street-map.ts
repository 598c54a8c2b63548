/* eslint-disable @typescript-eslint/no-deprecated -- the newer marker needs a map id of each organisation */
import type { Place } from '#core/functions/distance-calculator';
import type { MapLibrary } from '#core/platform/map-script';
import { type MapPlace, pin } from './map-place';

/** Side of a marker, in pixels. */
const MARKER_SIZE = 30;

/** A map of the map service around one place, with places to tap. */
export class StreetMap {
  private readonly map: google.maps.Map;
  private readonly infoWindow: google.maps.InfoWindow;
  private readonly markers = new Map<MapPlace, google.maps.Marker>();

  constructor(
    private readonly library: MapLibrary,
    element: HTMLElement,
    center: Place,
    streetViewControl: boolean,
  ) {
    this.map = new library.Map(element, {
      center,
      zoom: 15,
      gestureHandling: 'cooperative',
      fullscreenControl: false,
      disableDefaultUI: true,
      streetViewControl,
    });
    this.infoWindow = new library.InfoWindow();
    this.mark(center, pin);
  }

  /** Puts these places in place of those before. */
  show(places: readonly MapPlace[]): void {
    this.infoWindow.close();
    for (const marker of this.markers.values()) marker.setMap(null);
    this.markers.clear();
    for (const place of places) {
      const marker = this.mark(place.location, place.picture, place.name);
      marker.addListener('click', () => this.open(place));
      this.markers.set(place, marker);
    }
  }

  /** Opens the info window of one of the places, and closes any other. */
  open(place: MapPlace): void {
    this.infoWindow.close();
    this.infoWindow.setContent(aboutPlace(place));
    this.infoWindow.open(this.map, this.markers.get(place));
  }

  private mark(position: Place, url: string, title?: string): google.maps.Marker {
    const { Marker, Size } = this.library;
    const icon = { url, scaledSize: new Size(MARKER_SIZE, MARKER_SIZE) };
    return new Marker({ map: this.map, position, title, icon });
  }
}

/** As an element, since the map service takes a text for markup. */
function aboutPlace({ name, walkingDistance, walkingTime }: MapPlace): HTMLElement {
  const about = document.createElement('div');
  for (const text of [name, walkingDistance, walkingTime]) {
    const line = document.createElement('p');
    line.textContent = text;
    about.append(line);
  }
  return about;
}
