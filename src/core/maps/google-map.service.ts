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

/** The fields of a place that forms read. */
export interface PlaceDetails {
  address_components?: google.maps.GeocoderAddressComponent[];
  geometry?: { location?: google.maps.LatLng | null };
}

type Places = MapLibrary['places'];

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
      const { places } = await this.script.load();
      const predictions = await this.predict(places, text);
      return predictions.length ? predictions : await search(places, text);
    } catch {
      return [];
    }
  }

  /** Address parts and location of a suggestion; nothing when the place isn't known. */
  async getPlaceDetails(placeId: string): Promise<PlaceDetails | null> {
    const { places } = await this.script.load();
    const place = new places.Place({ id: placeId });
    try {
      await place.fetchFields({ fields: ['addressComponents', 'location'] });
    } catch {
      return null;
    }
    return {
      address_components: place.addressComponents?.map(({ longText, shortText, types }) => ({
        long_name: longText ?? '',
        short_name: shortText ?? '',
        types,
      })),
      geometry: { location: place.location },
    };
  }

  /** Which of the geocoder's results fits an address best. */
  getMatchingPlaceForPostalCode(
    places: google.maps.GeocoderResult[],
    postalCode?: string,
  ): google.maps.GeocoderResult | undefined {
    return bestPlace(places, postalCode);
  }

  private async predict(places: Places, input: string): Promise<PlaceSuggestion[]> {
    const request = { input, includedRegionCodes: [this.country] };
    try {
      const found = await places.AutocompleteSuggestion.fetchAutocompleteSuggestions(request);
      return found.suggestions.flatMap(({ placePrediction }) =>
        placePrediction ? [prediction(placePrediction)] : [],
      );
    } catch {
      return []; // The wider search may still find something.
    }
  }
}

function prediction(place: google.maps.places.PlacePrediction): PlaceSuggestion {
  const { text, placeId, mainText, secondaryText } = place;
  return {
    description: text.text,
    place_id: placeId,
    structured_formatting: {
      main_text: (mainText ?? text).text,
      secondary_text: secondaryText?.text ?? '',
    },
  };
}

async function search(places: Places, textQuery: string): Promise<PlaceSuggestion[]> {
  const fields = ['formattedAddress', 'id'];
  const found = await places.Place.searchByText({ textQuery, fields, maxResultCount: 5 });
  return found.places.map(({ formattedAddress, id }) => ({
    description: formattedAddress ?? '',
    place_id: id,
  }));
}
