import { DistanceCalculator } from './distance-calculator';

it('estimates the walking distance', () => {
  const calculator = new DistanceCalculator({ lat: 1.3, lng: 103.8 });
  const there = { lat: 1.31, lng: 103.8 };
  expect(calculator.getDistanceFromLatLngInKm(there)).toBeCloseTo(1.1119, 4);
  expect(calculator.getDistanceFromMe(there)).toEqual({ walkingDistance: 1334, walkingTime: 18 });
  expect(calculator.getDistanceFromMe(calculator.location).walkingDistance).toBe(0);
});
