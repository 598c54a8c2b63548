/** A place on earth, in degrees. */
export interface Place {
  lat: number;
  lng: number;
}

const earthRadius = 6371;

/** Estimates how far it is on foot from one place to others. */
export class DistanceCalculator {
  /** Walking distance for each kilometre as the crow flies. */
  readonly walkingRatio = 1.2;
  /** In kilometres an hour. */
  readonly walkingSpeed = 4.5;

  constructor(readonly location: Place) {}

  /** Metres and minutes on foot. */
  getDistanceFromMe(place: Place): { walkingDistance: number; walkingTime: number } {
    const kilometres = this.getDistanceFromLatLngInKm(place) * this.walkingRatio;
    return {
      walkingDistance: Math.round(1000 * kilometres),
      walkingTime: Math.round((kilometres / this.walkingSpeed) * 60),
    };
  }

  /** Kilometres as the crow flies. */
  getDistanceFromLatLngInKm({ lat, lng }: Place): number {
    const halfLat = this.deg2rad(lat - this.location.lat) / 2;
    const halfLng = this.deg2rad(lng - this.location.lng) / 2;
    const a =
      Math.sin(halfLat) ** 2 +
      Math.cos(this.deg2rad(this.location.lat)) *
        Math.cos(this.deg2rad(lat)) *
        Math.sin(halfLng) ** 2;
    return 2 * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a)) * earthRadius;
  }

  /** Degrees as radians. */
  deg2rad(degrees: number): number {
    return (degrees * Math.PI) / 180;
  }
}
