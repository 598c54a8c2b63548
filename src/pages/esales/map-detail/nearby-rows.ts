import { AssetPaths } from '#core/constants/layout';
import { DistanceCalculator, type Place } from '#core/functions/distance-calculator';
import type { NearbyPlace } from '#domain/projects/nearby-places';
import type { MapPlace } from '#domain/projects/place-map/map-place';
import type { NearbyCategory } from './nearby-categories';

/** The most places that are listed. */
const RESULT_LIMIT = 20;
const BUS_STATION = 'bus_station';

/** A place near the project, as the list and the map show it. */
export interface NearbyPlaceRow extends MapPlace {
  icon: string;
}

/** The places of a category that are nearest on foot, the nearest first. */
export function nearbyRows(
  found: readonly NearbyPlace[],
  { icon, iconImg }: NearbyCategory,
  project: Place,
): NearbyPlaceRow[] {
  const calculator = new DistanceCalculator(project);
  return found
    .flatMap(({ name = '', types, geometry }) => {
      if (!geometry) return [];
      const way = calculator.getDistanceFromMe(geometry.location);
      return { name, types, location: geometry.location, ...way };
    })
    .sort((a, b) => a.walkingDistance - b.walkingDistance)
    .slice(0, RESULT_LIMIT)
    .map(({ name, types, location, walkingDistance, walkingTime }) => ({
      name,
      location,
      walkingDistance: `${walkingDistance} m`,
      walkingTime: `${walkingTime} mins`,
      icon: types?.includes(BUS_STATION) ? 'owicon-bus' : icon,
      picture: AssetPaths.images + iconImg,
    }));
}
