import { inflateSync } from 'node:zlib';

/** A picture in black and white: a bit for each point, row by row, each row filled up to whole bytes. */
export interface Ink {
  width: number;
  height: number;
  bits: Buffer;
}

const RGBA = 4;
const MOST_POINTS = 16_000_000;

/** Where the pen went in a PNG data address, as a canvas writes it; nothing for any other picture. */
export function inkOf(address: string): Ink | undefined {
  const png = Buffer.from(address.replace(/^data:image\/png;base64,/, ''), 'base64');
  const isFromCanvas = png.toString('latin1', 12, 16) === 'IHDR' && png[24] === 8 && png[25] === 6;
  if (!isFromCanvas) return undefined;
  const [width, height] = [png.readUInt32BE(16), png.readUInt32BE(20)];
  const rows = width * height <= MOST_POINTS ? packedRows(png) : undefined;
  if (!rows) return undefined;

  const points = unfiltered(rows, width * RGBA, height);
  const rowBytes = Math.ceil(width / 8);
  const bits = Buffer.alloc(rowBytes * height);
  for (let i = 0; i < width * height; i++) {
    const [x, y] = [i % width, Math.floor(i / width)];
    const isInk = points[i * RGBA + 3]! > 127 && points[i * RGBA + 1]! < 160;
    if (isInk) bits[y * rowBytes + (x >> 3)]! |= 128 >> (x & 7);
  }
  return { width, height, bits };
}

function packedRows(png: Buffer): Buffer | undefined {
  const parts: Buffer[] = [];
  for (let at = 8; at + 8 <= png.length; at += png.readUInt32BE(at) + 12)
    if (png.toString('latin1', at + 4, at + 8) === 'IDAT')
      parts.push(png.subarray(at + 8, at + 8 + png.readUInt32BE(at)));
  try {
    return inflateSync(Buffer.concat(parts));
  } catch {
    return undefined; // A broken picture counts as no signature.
  }
}

/** A PNG stores each byte as its difference from a guess; the row's first byte names the kind of guess. */
function unfiltered(rows: Buffer, length: number, height: number): Buffer {
  const points = Buffer.alloc(length * height);
  for (let y = 0; y < height; y++) {
    const from = y * (length + 1);
    for (let x = 0, at = y * length; x < length; x++, at++) {
      const left = x < RGBA ? 0 : points[at - RGBA]!;
      const up = y ? points[at - length]! : 0;
      const corner = y && x >= RGBA ? points[at - length - RGBA]! : 0;
      points[at] = (rows[from + 1 + x] ?? 0) + guess(rows[from], left, up, corner);
    }
  }
  return points;
}

function guess(filter: number | undefined, left: number, up: number, corner: number): number {
  if (filter === 1) return left;
  if (filter === 2) return up;
  if (filter === 3) return (left + up) >> 1;
  if (filter !== 4) return 0;
  const off = (value: number) => Math.abs(left + up - corner - value);
  if (off(left) <= off(up) && off(left) <= off(corner)) return left;
  return off(up) <= off(corner) ? up : corner;
}
