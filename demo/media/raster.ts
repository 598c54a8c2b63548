import { createRequire } from 'node:module';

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

/** Says in the older way what the canvas can't read: see-through colours, and shapes used twice. */
const forCanvas = (svg: string) =>
  svg
    .replace(/fill="(#\w{6})(\w\w)"/g, (_, colour: string, seen: string) => {
      return `fill="${colour}" fill-opacity="${(parseInt(seen, 16) / 255).toFixed(2)}"`;
    })
    .replace('<svg ', '<svg xmlns:xlink="http://www.w3.org/1999/xlink" ')
    .replaceAll('<use href', '<use xlink:href');

/** Draws a picture as JPEG, which a phone shows in a tenth of the time. Gives nothing where no canvas is installed. */
export async function toJpeg(svg: string): Promise<Buffer | undefined> {
  const library = await (canvas ??= loadCanvas());
  if (!library) return undefined;
  const image = await library.loadImage(Buffer.from(forCanvas(svg)));
  const sheet = library.createCanvas(image.width, image.height);
  sheet.getContext('2d').drawImage(image, 0, 0);
  return sheet.encode('jpeg', 86);
}
