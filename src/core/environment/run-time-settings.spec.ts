import { environment } from './environment';
import { loadRunTimeSettings } from './run-time-settings';

const builtIn = environment.SERVICE_BASE_URL;
const serve = (reply: () => Promise<Response>) => vi.stubGlobal('fetch', reply);

afterEach(() => {
  vi.unstubAllGlobals();
  Object.assign(environment, { SERVICE_BASE_URL: builtIn });
});

it('takes the address of the service from the file', async () => {
  serve(() => Promise.resolve(new Response('{ "SERVICE_BASE_URL": "https://api.example/" }')));
  await loadRunTimeSettings();
  expect(environment.SERVICE_BASE_URL).toBe('https://api.example/');
});

it.each([
  { server: 'has no such file', status: 404, body: '', starts: true },
  { server: 'sends the start page', status: 200, body: '<app-root></app-root>', starts: true },
  { server: 'is a hotel’s sign-in page', status: 200, body: '<h1>Wi-Fi</h1>', starts: false },
  { server: 'sends half a file', status: 200, body: '{ "SERVICE_', starts: false },
  { server: 'is down', status: 502, body: '{}', starts: false },
])(
  'starts on the built-in settings: $starts, when the server $server',
  async ({ status, body, starts }) => {
    serve(() => Promise.resolve(new Response(body, { status })));
    const [outcome] = await Promise.allSettled([loadRunTimeSettings()]);
    expect(outcome.status).toBe(starts ? 'fulfilled' : 'rejected');
  },
);
