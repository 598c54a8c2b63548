import { expect, it } from 'vitest';
import { bestPlace } from '#core/maps/best-place';
import { parseAddress } from './parsed-address';
import { resolvePlace, suggestionLines } from './suggestions';

const placeOf = (parts: Record<string, string>) => ({
  types: ['premise'],
  address_components: Object.entries(parts).map(([type, name]) => ({
    types: [type, 'political'],
    long_name: name,
    short_name: name.slice(0, 2),
  })),
});

it.each<[Record<string, string>, object]>([
  [{ route: 'Main Road', street_number: '12' }, { FormattedAddress: '12 Main Road' }],
  [{ postal_code: '94043', postal_code_suffix: '1351' }, { Postcode: '94043-1351' }],
  [{ postal_code_suffix: '1351' }, { Postcode: null, FormattedAddress: '' }],
  [{ locality: 'Ipoh', administrative_area_level_2: 'Kinta' }, { Locality: 'Ipoh' }],
  [{ administrative_area_level_2: 'Kinta' }, { Locality: 'Ki' }],
  [
    { administrative_area_level_1: 'Perak', country: 'Malaysia' },
    { State: 'Pe', Country: 'Malaysia' },
  ],
])('reads the address of %j', (parts, address) => {
  expect(parseAddress(placeOf(parts))).toMatchObject(address);
});

it.each([
  ['Quay ', ['<b>', 'Quay ', 'by Quay Two']],
  ['quay', ['<b>Quay by Quay Two', '', '']],
])('marks the first %j in a suggestion, and lists none without a name', (typed, pieces) => {
  const structured_formatting = { main_text: '<b>Quay by Quay Two', secondary_text: '' };
  const bare = { place_id: 'a', description: '' };
  const lines = suggestionLines([bare, { ...bare, structured_formatting }], typed);
  expect(lines.map(({ before, match, after }) => [before, match, after])).toEqual([pieces]);
});

it.each<[Record<string, string>, string]>([
  [{ street_number: '12', postal_code: '2', route: 'Own' }, 'Own'],
  [{ street_number: '12' }, 'First'],
  [{ postal_code: '2' }, 'Second'],
])('completes %j by its location where a part is missing', async (parts, street) => {
  const results = [
    placeOf({ route: 'First', postal_code: '1' }),
    placeOf({ route: 'Second', postal_code: '2' }),
  ] as google.maps.GeocoderResult[];
  const maps = {
    getPlaceDetails: () => Promise.resolve(placeOf(parts)),
    geocoder: { geocode: () => Promise.resolve({ results }) },
    getMatchingPlaceForPostalCode: bestPlace,
  };
  expect(parseAddress(await resolvePlace(maps, 'a'))?.StreetName).toBe(street);
});
