type Place = google.maps.GeocoderResult;

/** Kinds of results from the best to the worst, where no postal code decides. */
const preferred = ['route', 'locality', 'neighborhood'];

/** Which of the geocoder's results fits an address best. */
export function bestPlace(places: Place[], postalCode?: string): Place | undefined {
  const exact = postalCode && places.find((place) => hasPostalCode(place, postalCode));
  if (exact) return exact;
  for (const kind of preferred) {
    const place = places.find(({ types }) => types[0] === kind);
    if (place) return place;
  }
  return places[0];
}

function hasPostalCode(place: Place, code: string): boolean {
  return place.address_components.some(
    ({ types, long_name }) => types[0] === 'postal_code' && long_name === code,
  );
}
