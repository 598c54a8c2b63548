// Read by `ng serve`. Requests for anything but the app's own files go to the demo organisation that `npm run dev`
// started. The Host header stays as it is, so that the addresses that the organisation derives from it lead back here.
const target = `http://localhost:${process.env['ORGANISATION_PORT']}`;
const paths = ['/820', '/610docgen', '/nearbySearch', '/media', '/settings.json'];

export default {
  ...Object.fromEntries(paths.map((path) => [path, { target }])),
  '/socket.io': { target, ws: true },
};
