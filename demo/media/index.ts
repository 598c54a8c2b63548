import { readFile } from 'node:fs/promises';
import { readSchedule, schedulePdf } from './payment-schedule';
import { pdf } from './pdf';
import { badge } from './pictures/badge';
import { seedOf } from './pictures/dice';
import { facade } from './pictures/facade';
import { floorPlan } from './pictures/floor-plan';
import { isFurnishing } from './pictures/furniture';
import { interior } from './pictures/interior';
import { mapTile } from './pictures/map-tile';
import { sitePlan } from './pictures/site-plan';
import { skyline } from './pictures/skyline';
import { toJpeg } from './raster';
import { recording } from './recording';
import { tourPage } from './tour-page';

export { type PaymentSchedule, schedulePath } from './payment-schedule';
export { type PdfLine, pdf } from './pdf';

/** What is sent for one address. */
export interface Media {
  readonly status: number;
  readonly type: string;
  readonly body: Buffer;
}

type Maker = (id: string, query: URLSearchParams) => Media | Promise<Media>;

const answer = (type: string, body: Buffer | string, status = 200): Media => ({
  status,
  type,
  body: Buffer.from(body),
});
const svg = (text: string) => answer('image/svg+xml', text);
const title = (query: URLSearchParams) => query.get('t') ?? '';

/** Pictures of many small shapes are sent as JPEG: lists then scroll without a hitch. */
async function photo(text: string): Promise<Media> {
  const body = await toJpeg(text);
  return body ? answer('image/jpeg', body) : svg(text);
}

/**
 * What an id says: "7-kitchen" is the kitchen of number 7, "harbour-2" the second view of the harbour.
 * Pictures with the same beginning belong together.
 */
function read(id: string): { seed: number; detail: string } {
  const [, name = id, detail = ''] = /^(.+)-([a-z]+|\d)$/.exec(id) ?? [];
  return { seed: /^\d{1,6}$/.test(name) ? Number(name) : seedOf(name), detail };
}

function building(id: string, query: URLSearchParams): Promise<Media> {
  const { seed, detail } = read(id);
  if (detail === 'skyline') return photo(skyline(seed, title(query)));
  return photo(facade(seed, Number(detail) || 0, title(query)));
}

function room(id: string, query: URLSearchParams): Promise<Media> {
  const { seed, detail } = read(id);
  const kind = id.split('-').find(isFurnishing);
  return photo(interior(seed + (Number(detail) || 0), kind, title(query)));
}

/** Bedrooms by the first letter of a plan's name, for addresses that don't contain them. */
const BEDROOMS: Record<string, number> = { A: 0, B: 1, C: 2, D: 2, E: 3, F: 4, V: 5 };

function plan(name: string, query: URLSearchParams): Media {
  const told = query.get('b');
  const bedrooms = told ? Number(told) || 0 : (BEDROOMS[name.charAt(0)] ?? 2);
  return svg(floorPlan(seedOf(name), name, bedrooms));
}

/** Two pages, or as many as `p` says. */
function paper(id: string, query: URLSearchParams): Media {
  const length = Math.min(Number(query.get('p')) || 2, 500);
  const pages = Array.from({ length }, (_, i) =>
    i
      ? [`Page ${i + 1}`, '', 'All people, places and prices are made up.']
      : ['Demo Homes', '', 'This paper belongs to the demo organisation.', `Number ${id}`],
  );
  return answer('application/pdf', pdf(title(query) || 'Document', pages));
}

function tour(id: string): Media {
  const name = id.replaceAll('-', ' ');
  const heading = name.charAt(0).toUpperCase() + name.slice(1);
  return answer(
    'text/html; charset=utf-8',
    tourPage(heading, `/media/interior/${encodeURIComponent(id)}-living.svg`),
  );
}

const kept = async (name: string, type: string) =>
  answer(type, await readFile(new URL(name, import.meta.url)));

/** Folders below /media/, each with the extension of its files. */
const FOLDERS: Record<string, readonly [ending: string, make: Maker]> = {
  facade: ['.svg', building],
  interior: ['.svg', room],
  'floor-plan': ['.svg', plan],
  'site-plan': ['.svg', (id, query) => svg(sitePlan(read(id).seed, title(query)))],
  badge: ['.svg', (id, query) => svg(badge(seedOf(id), title(query)))],
  file: ['.pdf', paper],
  tour: ['.html', tour],
};

/** Takes the place of the page on which a bank takes an online deposit. */
const PAYMENT_PAGE = `<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>Demo payment</title>
<body style="font-family: sans-serif; margin: 20vh 10%"><h1>Demo payment</h1>
<p>Here the buyer would pay the deposit. The demo takes no money.</p></body></html>`;

/** Single files. */
const FILES: Record<string, Maker> = {
  'tour.webm': () => kept('tour.webm', 'video/webm'),
  'recording.mp3': () => answer('audio/mpeg', recording(4)),
  'map-stand-in.js': () => kept('map-stand-in.js', 'text/javascript; charset=utf-8'),
  'map-tile.svg': () => svg(mapTile()),
  'payment-schedule.pdf': (_, query) => answer('application/pdf', schedulePdf(readSchedule(query))),
  'payment.html': () => answer('text/html; charset=utf-8', PAYMENT_PAGE),
  'missing.svg': () => answer('text/plain', 'There is no such picture.', 404),
};

const drawn = new Map<string, Promise<Media>>();

/** Answers an address below /media/, or nothing when there is none. Everything is made on first use and kept. */
export async function mediaFor(path: string, query: URLSearchParams): Promise<Media | undefined> {
  const make = makerOf(path);
  if (!make) return undefined;
  const address = `${path}?${query.toString()}`;
  const known = drawn.get(address) ?? Promise.resolve(make(query));
  drawn.set(address, known);
  return known;
}

function makerOf(path: string): ((query: URLSearchParams) => Media | Promise<Media>) | undefined {
  const [, folder = '', name] = /^\/media\/([^/]+)(?:\/([^/]+))?$/.exec(path) ?? [];
  if (!name) {
    const make = Object.hasOwn(FILES, folder) ? FILES[folder] : undefined;
    return make && ((query) => make(folder, query));
  }
  const [ending, make] = (Object.hasOwn(FOLDERS, folder) && FOLDERS[folder]) || [];
  if (!ending || !make || !name.endsWith(ending)) return undefined;
  const id = decoded(name.slice(0, -ending.length));
  return id === undefined ? undefined : (query) => make(id, query);
}

/** The text that an address stands for, or nothing when it is broken. */
function decoded(part: string): string | undefined {
  try {
    return decodeURIComponent(part);
  } catch {
    return undefined;
  }
}
