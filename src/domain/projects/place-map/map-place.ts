import { AssetPaths } from '#core/constants/layout';
import type { Place } from '#core/functions/distance-calculator';

/** Address of the picture that marks the middle of a map. */
export const pin = `${AssetPaths.images}pin.svg`;

/** A place on the map, and what its info window says. */
export interface MapPlace {
  name: string;
  location: Place;
  /** Address of its marker's picture. */
  picture: string;
  /** Ready to show, like the time. */
  walkingDistance: string;
  walkingTime: string;
}
