import type { IncomingMessage, ServerResponse } from 'node:http';
import { readFile, stat } from 'node:fs/promises';
import { extname, join, resolve, sep } from 'node:path';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';

/** The built app: DIST names another build than the one for people. */
const ROOT = resolve(process.env['DIST'] ?? join(__dirname, '../../dist/norvale/browser'));
const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.mjs': 'text/javascript; charset=utf-8',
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
  '.mp3': 'audio/mpeg',
};
const PACKABLE = /^text\/|json|svg/;
const HASHED = /-[A-Z0-9]{8}\.\w+$/;
const NOT_BUILT =
  '<!doctype html><meta charset="utf-8"><title>Norvale</title><p>The app is not built yet: <code>npm run build</code>';

interface Loaded {
  time: number;
  plain: Buffer;
  packed?: Buffer;
}
const loaded = new Map<string, Loaded>();

/** A file of the build, read again only when it has changed. */
async function load(path: string): Promise<Loaded | undefined> {
  const found = await stat(path).catch(() => undefined);
  if (!found?.isFile()) return undefined;
  const known = loaded.get(path);
  if (known?.time === found.mtimeMs) return known;
  const plain = await readFile(path);
  const packed = PACKABLE.test(TYPES[extname(path)] ?? '')
    ? await promisify(gzip)(plain)
    : undefined;
  const file = { time: found.mtimeMs, plain, packed };
  loaded.set(path, file);
  return file;
}

/** Serves the built app. Addresses without a file ending are the app's own routes. */
export async function answerApp(
  request: IncomingMessage,
  response: ServerResponse,
  pathname: string,
): Promise<void> {
  const wanted = join(ROOT, decodeURIComponent(pathname));
  const isFile = extname(wanted) !== '' && wanted.startsWith(ROOT + sep);
  const path = isFile ? wanted : join(ROOT, 'index.html');
  const file = await load(path);
  if (!file) {
    response.writeHead(isFile ? 404 : 503, { 'Content-Type': 'text/html; charset=utf-8' });
    response.end(isFile ? '' : NOT_BUILT);
    return;
  }
  const packed = /\bgzip\b/.test(String(request.headers['accept-encoding'])) && file.packed;
  const body = packed || file.plain;
  response.writeHead(200, {
    'Content-Type': TYPES[extname(path)] ?? 'application/octet-stream',
    'Content-Length': body.length,
    'Cache-Control': HASHED.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache',
    Vary: 'Accept-Encoding',
    ...(packed && { 'Content-Encoding': 'gzip' }),
  });
  response.end(request.method === 'HEAD' ? undefined : body);
}
