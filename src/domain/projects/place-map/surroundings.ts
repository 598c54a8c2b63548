import { DistanceCalculator, type Place } from '#core/functions/distance-calculator';

/** Something on a plain map: its distance to the right of the centre and below it. The map's edge is at 1. */
export interface Spot<T> {
  place: T;
  right: number;
  down: number;
}

/** The distance walked in some minutes, as a circle around the centre. */
export interface WalkingRing {
  minutes: number;
  radius: number;
}

const MINUTES = [5, 10, 15, 20];

/** Arranges places around another one, at the largest scale that fits them all. */
export function surroundings<T extends { location: Place }>(center: Place, places: readonly T[]) {
  const calculator = new DistanceCalculator(center);
  const kilometresTo = (place: Partial<Place>) =>
    calculator.getDistanceFromLatLngInKm({ ...center, ...place });
  const walked = (minutes: number) =>
    ((minutes / 60) * calculator.walkingSpeed) / calculator.walkingRatio;

  const reach = Math.max(
    walked(MINUTES[0]!),
    ...places.map(({ location }) => kilometresTo(location)),
  );
  const spots = places.map((place): Spot<T> => {
    const { lat, lng } = place.location;
    return {
      place,
      right: (Math.sign(lng - center.lng) * kilometresTo({ lng })) / reach,
      down: (Math.sign(center.lat - lat) * kilometresTo({ lat })) / reach,
    };
  });
  const rings = MINUTES.map((minutes): WalkingRing => ({
    minutes,
    radius: walked(minutes) / reach,
  }));
  return { spots, rings: rings.filter(({ radius }) => radius <= 1) };
}
