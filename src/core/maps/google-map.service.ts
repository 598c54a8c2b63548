import { inject, Injectable } from '@angular/core';
import { MapScript, type MapLibrary } from '#core/platform/map-script';
import { GlobalService } from '#core/state/global.service';
import { bestPlace } from './best-place';

/** An address that the user may mean. */
export interface PlaceSuggestion {
  description: string;
  place_id: string;
  /** Absent for results of the wider search. */
  structured_formatting?: { main_text: string; secondary_text: string };
}

/** The countries in which addresses are searched, by the organisation's `Region`. */
const countries: Readonly<Record<string, string>> = {
  1: 'my',
  2: 'in',
  61: 'au',
  62: 'id',
  63: 'ph',
  66: 'th',
  81: 'jp',
  84: 'vn',
  855: 'kh',
};

/** Finds addresses while one types, for the address fields of forms. */
@Injectable({ providedIn: 'root' })
export class GoogleMapService {
  private readonly script = inject(MapScript);
  private readonly global = inject(GlobalService);

  /** Looks up the addresses at a location. */
  readonly geocoder = {
    geocode: async (request: google.maps.GeocoderRequest) =>
      new (await this.script.load()).Geocoder().geocode(request),
  };

  /** Two-letter code of the country in which addresses are searched. */
  get country(): string {
    return countries[String(this.global.orgSettings.Region)] ?? 'sg';
  }

  /** Addresses that begin with the text, else those that contain it; none when the search fails. */
  async getAddressSearchResultPromise(text: string): Promise<PlaceSuggestion[]> {
    if (text.length < 2) return [];
    try {
      const maps = await this.script.load();
      const predictions = await this.predict(maps, text);
      return predictions.length ? predictions : await search(maps, text);
    } catch {
      return [];
    }
  }

  /** Address parts and location of a suggestion; nothing when the place isn't known. */
  async getPlaceDetails(placeId: string): Promise<google.maps.places.PlaceResult | null> {
    const service = placeService(await this.script.load());
    const fields = ['address_components', 'geometry'];
    return new Promise((resolve) => service.getDetails({ placeId, fields }, resolve));
  }

  /** Which of the geocoder's results fits an address best. */
  getMatchingPlaceForPostalCode(
    places: google.maps.GeocoderResult[],
    postalCode?: string,
  ): google.maps.GeocoderResult | undefined {
    return bestPlace(places, postalCode);
  }

  private async predict(maps: MapLibrary, input: string): Promise<PlaceSuggestion[]> {
    const request = { input, componentRestrictions: { country: this.country } };
    try {
      return (await new maps.places.AutocompleteService().getPlacePredictions(request)).predictions;
    } catch {
      return []; // The wider search may still find something.
    }
  }
}

function search(maps: MapLibrary, query: string): Promise<PlaceSuggestion[]> {
  return new Promise((resolve) =>
    placeService(maps).textSearch({ query }, (places) =>
      resolve((places ?? []).slice(0, 5).map(suggestion)),
    ),
  );
}

function suggestion(place: google.maps.places.PlaceResult): PlaceSuggestion {
  return { description: place.formatted_address ?? '', place_id: place.place_id ?? '' };
}

function placeService(maps: MapLibrary): google.maps.places.PlacesService {
  return new maps.places.PlacesService(document.createElement('div'));
}
