import { Device } from './device';

it.each([
  [{}, 2, 2],
  [{ isTablet: true }, 1, 2],
  [{ isNativeApp: true, isIOS: true }, 0, 0],
  [{ isNativeApp: true, isAndroid: true, isTablet: true }, 1, 1],
])('names the device %j', (kind, type, os) => {
  const device = Object.assign(Object.create(Device.prototype) as Device, kind);
  expect([device.type, device.os]).toEqual([type, os]);
});
