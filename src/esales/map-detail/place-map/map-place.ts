import type { Place } from '../../../core/functions/distance-calculator';

/** A place on the map, and what its window says. */
export interface MapPlace {
  name: string;
  location: Place;
  /** Address of its marker's picture. */
  picture: string;
  /** Ready to show, like the time. */
  walkingDistance: string;
  walkingTime: string;
}
