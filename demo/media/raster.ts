import { createHash, randomUUID } from 'node:crypto';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { join } from 'node:path';

/** The typeface of titles: the app's own. */
const TYPEFACE = '@fontsource-variable/archivo/files/archivo-latin-wght-normal.woff2';

type Canvas = typeof import('@napi-rs/canvas');
let canvas: Promise<Canvas | undefined> | undefined;

async function loadCanvas(): Promise<Canvas | undefined> {
  try {
    const library = await import('@napi-rs/canvas');
    library.GlobalFonts.registerFromPath(
      createRequire(import.meta.url).resolve(TYPEFACE),
      'Archivo',
    );
    return library;
  } catch {
    return undefined; // It exists for most machines, not for all.
  }
}

/** Rewrites in older syntax what the canvas can't read: transparent colours, and shapes used twice. */
const forCanvas = (svg: string) =>
  svg
    .replace(/fill="(#\w{6})(\w\w)"/g, (_, colour: string, seen: string) => {
      return `fill="${colour}" fill-opacity="${(parseInt(seen, 16) / 255).toFixed(2)}"`;
    })
    .replace('<svg ', '<svg xmlns:xlink="http://www.w3.org/1999/xlink" ')
    .replaceAll('<use href', '<use xlink:href');

/** Pictures that an earlier start has drawn, each under the fingerprint of its SVG. */
const DRAWN = join(__dirname, '../../node_modules/.cache/norvale/pictures');

/**
 * A picture as JPEG, which a phone shows in a tenth of the time. Returns nothing if no canvas is installed. Drawing
 * blocks other requests, so each picture is drawn once and stored on the disk.
 */
export async function toJpeg(svg: string): Promise<Buffer | undefined> {
  const path = join(DRAWN, `${createHash('sha256').update(svg).digest('hex')}.jpg`);
  const kept = await readFile(path).catch(() => undefined);
  if (kept) return kept;
  const jpeg = await draw(svg);
  // A disk that can't be written to costs only time.
  if (jpeg) await keep(path, jpeg).catch(() => undefined);
  return jpeg;
}

/** Writes to a temporary file and renames it, since other processes may read it at the same moment. */
async function keep(path: string, jpeg: Buffer): Promise<void> {
  const unfinished = `${path}.${randomUUID()}`;
  await mkdir(DRAWN, { recursive: true });
  await writeFile(unfinished, jpeg);
  await rename(unfinished, path);
}

async function draw(svg: string): Promise<Buffer | undefined> {
  const library = await (canvas ??= loadCanvas());
  if (!library) return undefined;
  const image = await library.loadImage(Buffer.from(forCanvas(svg)));
  const sheet = library.createCanvas(image.width, image.height);
  sheet.getContext('2d').drawImage(image, 0, 0);
  return sheet.encode('jpeg', 86);
}
