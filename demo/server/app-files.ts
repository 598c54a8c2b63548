import type { IncomingMessage, ServerResponse } from 'node:http';
import { readFile, stat } from 'node:fs/promises';
import { extname, join, resolve, sep } from 'node:path';
import { unescape } from 'node:querystring';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

/** The built app: DIST names another build than the one for people. */
const ROOT = resolve(process.env['DIST'] ?? join(__dirname, '../../dist/norvale/browser'));
const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.webmanifest': 'application/manifest+json',
  '.txt': 'text/plain; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.woff': 'font/woff',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.wav': 'audio/wav',
  '.mp3': 'audio/mpeg',
};
const PACKABLE = /^text\/|json|svg/;
/** The build puts a hash of the content into the names of these files. */
const HASHED = /^\/(chunk|main|styles|resources\/.+)-[\w-]{8}\.\w+$/;
const NOT_BUILT =
  '<!doctype html><meta charset="utf-8"><title>Norvale</title><p>The app is not built yet: <code>npm run build</code>';

/** The better one first. Tests don't wait for its best quality. */
const PACKERS = {
  br: (plain: Buffer) =>
    promisify(brotliCompress)(plain, {
      params: { [constants.BROTLI_PARAM_QUALITY]: process.env['QUICK_PACKING'] ? 1 : 10 },
    }),
  gzip: (plain: Buffer) => promisify(gzip)(plain),
};
type Encoding = keyof typeof PACKERS;

interface Loaded {
  time: number;
  plain: Buffer;
  /** By the name of the encoding, each made when it is first asked for. */
  packed: Partial<Record<Encoding, Promise<Buffer>>>;
}
const loaded = new Map<string, Loaded>();

/** A file of the build, read again only when it has changed. */
async function load(path: string): Promise<Loaded | undefined> {
  const found = await stat(path).catch(() => undefined);
  if (!found?.isFile()) return undefined;
  const known = loaded.get(path);
  if (known?.time === found.mtimeMs) return known;
  const file = { time: found.mtimeMs, plain: await readFile(path), packed: {} };
  loaded.set(path, file);
  return file;
}

function cacheRule(pathname: string): string {
  if (HASHED.test(pathname)) return 'public, max-age=31536000, immutable';
  return pathname.startsWith('/assets/') ? 'public, max-age=86400' : 'no-cache';
}

function encodingFor({ headers }: IncomingMessage, type: string): Encoding | undefined {
  const accepted = String(headers['accept-encoding']).split(/[,;\s]+/);
  const encodings = PACKABLE.test(type) ? (Object.keys(PACKERS) as Encoding[]) : [];
  return encodings.find((encoding) => accepted.includes(encoding));
}

/** Serves the built app. An address that is no file, and doesn't look like one, is one of the app's own routes. */
export async function answerApp(
  request: IncomingMessage,
  response: ServerResponse,
  pathname: string,
): Promise<void> {
  const wanted = join(ROOT, unescape(pathname));
  const isFile =
    wanted.startsWith(ROOT + sep) && (extname(wanted) in TYPES || !!(await load(wanted)));
  const path = isFile ? wanted : join(ROOT, 'index.html');
  const file = await load(path);
  if (!file) {
    response.writeHead(isFile ? 404 : 503, { 'Content-Type': 'text/html; charset=utf-8' });
    response.end(isFile ? '' : NOT_BUILT);
    return;
  }
  const type = TYPES[extname(path)] ?? 'application/octet-stream';
  const encoding = encodingFor(request, type);
  const body = encoding
    ? await (file.packed[encoding] ??= PACKERS[encoding](file.plain))
    : file.plain;
  response.writeHead(200, {
    'Content-Type': type,
    'Content-Length': body.length,
    'Cache-Control': isFile ? cacheRule(pathname) : 'no-cache',
    Vary: 'Accept-Encoding',
    ...(encoding && { 'Content-Encoding': encoding }),
  });
  response.end(request.method === 'HEAD' ? undefined : body);
}
