import { TestBed } from '@angular/core/testing';
import { MapScript } from '#core/platform/map-script';
import { GlobalService } from '#core/state/global.service';
import { bestPlace } from './best-place';
import { GoogleMapService } from './google-map.service';

describe('GoogleMapService', () => {
  const text = (value: string) => ({ text: value });
  const placePrediction = {
    placeId: 'a',
    text: text('12 Lantern Quay, Harbourside'),
    mainText: text('12 Lantern Quay'),
    secondaryText: text('Harbourside'),
  };
  let suggestions: object[];
  let asked: object[];

  const AutocompleteSuggestion = {
    fetchAutocompleteSuggestions(request: object) {
      asked.push(request);
      return Promise.resolve({ suggestions });
    },
  };
  const Place = {
    searchByText: ({ maxResultCount }: { maxResultCount: number }) =>
      Promise.resolve({
        places: [...'1234567']
          .slice(0, maxResultCount)
          .map((id) => ({ id, formattedAddress: `Address ${id}` })),
      }),
  };

  function service(load: () => Promise<unknown>): GoogleMapService {
    const global = { orgSettings: { Region: 66 } };
    TestBed.configureTestingModule({
      providers: [
        { provide: MapScript, useValue: { load } },
        { provide: GlobalService, useValue: global },
      ],
    });
    return TestBed.inject(GoogleMapService);
  }
  const working = () => Promise.resolve({ places: { AutocompleteSuggestion, Place } });

  beforeEach(() => {
    suggestions = [{ placePrediction }];
    asked = [];
  });

  it('suggests addresses in the country of the organisation', async () => {
    expect(await service(working).getAddressSearchResultPromise('12')).toEqual([
      {
        description: '12 Lantern Quay, Harbourside',
        place_id: 'a',
        structured_formatting: { main_text: '12 Lantern Quay', secondary_text: 'Harbourside' },
      },
    ]);
    expect(asked).toEqual([{ input: '12', includedRegionCodes: ['th'] }]);
  });

  it('falls back to the five best results of a wider search', async () => {
    suggestions = [];
    const found = await service(working).getAddressSearchResultPromise('quay');
    expect(found).toHaveLength(5);
    expect(found[0]).toEqual({ description: 'Address 1', place_id: '1' });
  });

  it('asks nothing for one letter and suggests nothing without the map script', async () => {
    const broken = service(() => Promise.reject(new Error('offline')));
    expect(await broken.getAddressSearchResultPromise('quay')).toEqual([]);
    expect(await broken.getAddressSearchResultPromise('q')).toEqual([]);
  });
});

describe('bestPlace', () => {
  const place = (type: string, code = '') =>
    ({
      types: [type],
      address_components: [{ types: ['postal_code'], long_name: code }],
    }) as unknown as google.maps.GeocoderResult;
  const [town, road, exact] = [place('locality'), place('route'), place('premise', '098112')];

  it.each([
    ['the postal code', [town, road, exact], '098112', exact],
    ['a road without a postal code', [town, road, exact], undefined, road],
    ['a town before what is unknown', [exact, town], '1', town],
    ['the first of unknown kinds', [exact], '1', exact],
    ['nothing', [], '1', undefined],
  ])('prefers %s', (_, places, code, expected) => {
    expect(bestPlace(places, code)).toBe(expected);
  });
});
