import type { GoogleMapService, PlaceSuggestion } from '#core/maps/google-map.service';
import { addressPart, type Place } from './parsed-address';

/** A suggestion as it is listed: its name in three pieces, the middle one being what was typed. */
export interface SuggestionLine {
  placeId: string;
  before: string;
  match: string;
  after: string;
  /** Where the place lies. */
  detail: string;
}

/** The lines for the suggestions that have a name of their own. */
export function suggestionLines(
  suggestions: readonly PlaceSuggestion[] | null | undefined,
  typed: string,
): SuggestionLine[] {
  return (suggestions ?? []).flatMap(({ place_id: placeId, structured_formatting: texts }) => {
    if (!texts) return [];
    const [before = '', ...rest] = texts.main_text.split(typed);
    const match = rest.length ? typed : '';
    return { placeId, before, match, after: rest.join(typed), detail: texts.secondary_text ?? '' };
  });
}

/** The place behind a suggestion. One without street number or postal code is looked up again by its location. */
export async function resolvePlace(
  maps: Pick<GoogleMapService, 'getPlaceDetails' | 'geocoder' | 'getMatchingPlaceForPostalCode'>,
  placeId: string,
): Promise<Place | undefined> {
  const place = await maps.getPlaceDetails(placeId);
  if (!place?.address_components) return undefined;
  const streetNumber = addressPart(place, 'street_number');
  const postalCode = addressPart(place, 'postal_code');
  if (streetNumber && postalCode) return place;
  const { results } = await maps.geocoder.geocode({ location: place.geometry?.location });
  return streetNumber
    ? results[0]
    : maps.getMatchingPlaceForPostalCode(results, postalCode?.long_name);
}
