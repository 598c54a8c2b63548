/** Systems that a user record names. */
export const DeviceOs = {
  iOS: 0,
  Android: 1,
  Web: 2,
  Windows: 3,
} as const;
export type DeviceOs = (typeof DeviceOs)[keyof typeof DeviceOs];

/** Devices that a user record names. */
export const DeviceType = {
  Phone: 0,
  Tablet: 1,
  Web: 2,
} as const;
export type DeviceType = (typeof DeviceType)[keyof typeof DeviceType];
