import { TestBed } from '@angular/core/testing';
import { HttpService, type QueryValues } from '#core/http/http.service';
import { NearbySearchService } from './nearby-places';

it('finds the places of all types, each once, and fails only when it found none and one was refused', async () => {
  const found: Record<string, object> = {
    bus: { status: 'OK', results: [{ place_id: '1', name: 'Stop' }, { place_id: '2' }] },
    school: { status: 'ZERO_RESULTS', results: [{ place_id: '9' }] },
    shop: { status: 'REQUEST_DENIED', results: [] },
    train: { status: 'OK', results: [{ place_id: '3' }, { place_id: '1', name: 'Station' }] },
  };
  const getMapsData = vi.fn((query: QueryValues) => Promise.resolve(found[String(query['type'])]));
  TestBed.configureTestingModule({
    providers: [{ provide: HttpService, useValue: { getMapsData } }],
  });
  const around = { radius: '1000', location: '1.3,103.85' };
  const service = TestBed.inject(NearbySearchService);
  const places = await service.find({ ...around, type: 'bus|school|shop|train' });
  expect(places.status).toBe('OK');
  expect(places.results).toEqual([
    { place_id: '1', name: 'Stop' },
    { place_id: '2' },
    { place_id: '3' },
  ]);
  expect(getMapsData).toHaveBeenCalledWith({ ...around, type: 'train' });
  await expect(service.find({ ...around, type: 'school|shop' })).rejects.toThrow('REQUEST_DENIED');
});
