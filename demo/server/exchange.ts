import type { IncomingMessage, ServerResponse } from 'node:http';
import { gzipSync } from 'node:zlib';

/** Scheme and host as the browser sees them, also behind the development server. */
export const originOf = (request: IncomingMessage): string =>
  `http://${request.headers.host ?? 'localhost'}`;

/** Any origin may ask: the app on a phone has one of its own. */
export function allowAnyOrigin(response: ServerResponse): void {
  response.setHeader('Access-Control-Allow-Origin', '*');
  response.setHeader('Access-Control-Allow-Headers', 'content-type, authorization, range');
  response.setHeader('Access-Control-Allow-Methods', 'GET, POST, OPTIONS');
  response.setHeader('Access-Control-Expose-Headers', 'content-length, content-range');
  response.setHeader('Access-Control-Max-Age', '600');
}

/** Sends JSON, compressed where the client accepts that and it is worth it. */
export function sendJson(
  request: IncomingMessage,
  response: ServerResponse,
  value: unknown,
  status = 200,
): void {
  const text = typeof value === 'string' ? value : JSON.stringify(value);
  const pack = text.length > 2000 && /\bgzip\b/.test(String(request.headers['accept-encoding']));
  const body = pack ? gzipSync(text, { level: 4 }) : Buffer.from(text);
  response.writeHead(status, {
    'Content-Type': 'application/json; charset=utf-8',
    'Content-Length': body.length,
    'Cache-Control': 'no-store',
    ...(pack && { 'Content-Encoding': 'gzip' }),
  });
  response.end(body);
}

/** Sends bytes, or the part of them that a player asks for. */
export function sendBytes(
  request: IncomingMessage,
  response: ServerResponse,
  { status = 200, type, body }: { status?: number; type: string; body: Buffer },
): void {
  const range = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? '');
  const headers = {
    'Content-Type': type,
    'Accept-Ranges': 'bytes',
    'X-Content-Type-Options': 'nosniff',
  };
  if (!range || status !== 200 || (!range[1] && !range[2])) {
    response.writeHead(status, { ...headers, 'Content-Length': body.length });
    response.end(body);
    return;
  }
  const last = body.length - 1;
  const from = range[1] ? Number(range[1]) : Math.max(0, body.length - Number(range[2]));
  const to = range[1] && range[2] ? Math.min(Number(range[2]), last) : last;
  if (from > to) {
    response.writeHead(416, { 'Content-Range': `bytes */${body.length}` }).end();
    return;
  }
  response.writeHead(206, {
    ...headers,
    'Content-Length': to - from + 1,
    'Content-Range': `bytes ${from}-${to}/${body.length}`,
  });
  response.end(body.subarray(from, to + 1));
}
