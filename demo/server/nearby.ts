import { faultsOf, id } from '../contract/kinds';
import { dice } from '../records/chance';
import type { Context } from './context';

/** Where the search for places around a project is. */
export const NEARBY_PATH = '/nearbySearch';

const WORDS = ['Lantern', 'Orchard', 'Harbour', 'Bridge', 'Garden', 'Market', 'Hill', 'Station'];

const LABELS: Record<string, string> = {
  bus_station: 'bus stop',
  subway_station: 'station',
  train_station: 'station',
  light_rail_station: 'light rail',
  school: 'School',
  primary_school: 'Primary School',
  secondary_school: 'High School',
  restaurant: 'Kitchen',
  shopping_mall: 'Mall',
  supermarket: 'Grocer',
  hospital: 'Hospital',
  bank: 'Bank',
};

/** How many places there are of a type: plenty of bus stops, no hospital. */
const COUNT: Record<string, number> = { bus_station: 30, hospital: 0 };

/** Places of one type around a point. A station for both trains and light rail is listed under both types. */
export function nearby({ log }: Context, query: URLSearchParams) {
  const sent = Object.fromEntries(query);
  const faults = faultsOf({ radius: id, location: id, type: id }, sent);
  log.add(
    'nearbySearch',
    {},
    sent,
    faults.map((fault) => fault.text),
  );
  const { type = '', location = '' } = sent;
  const [lat = 1.3, lng = 103.85] = location.split(',').map(Number);
  const roll = dice(`${type} at ${location}`);
  const somewhere = () => (roll.roll() - 0.5) * 0.014;
  const label = LABELS[type] ?? type.replaceAll('_', ' ');
  const results = Array.from({ length: COUNT[type] ?? 5 }, (_, i) => ({
    place_id: `${type}-${i}`,
    name: `${WORDS[(i + type.length) % WORDS.length]} ${label}${i < WORDS.length ? '' : ` ${i}`}`,
    types: [type],
    geometry: { location: { lat: lat + somewhere(), lng: lng + somewhere() } },
  }));
  const shared = {
    place_id: 'shared-station',
    name: 'Lantern Quay Interchange',
    types: ['subway_station', 'train_station'],
    geometry: { location: { lat: lat + 0.002, lng: lng + 0.003 } },
  };
  const found = shared.types.includes(type) ? [shared, ...results] : results;
  return { status: found.length ? 'OK' : 'ZERO_RESULTS', results: found };
}
