import type { PDFPageProxy } from 'pdfjs-dist';
import { MAX_CANVAS_PIXELS } from '#core/files/drawn-picture';
import type { Size } from '#shared/util/element-size';

type TextContent = Awaited<ReturnType<PDFPageProxy['getTextContent']>>;

/** A PDF measures in points. */
const PIXELS_PER_POINT = 96 / 72;
/** With fewer canvas pixels to a CSS pixel, small letters are uneven. */
const MIN_DENSITY = 2;

/** A page's own size in CSS pixels. */
export function sizeOf(page: PDFPageProxy): Size {
  const { width, height } = page.getViewport({ scale: PIXELS_PER_POINT });
  return { width, height };
}

/** Draws a page on a new canvas, sharp at this width in CSS pixels. */
export async function drawPage(
  page: PDFPageProxy,
  width: number,
  signal: AbortSignal,
): Promise<HTMLCanvasElement> {
  signal.throwIfAborted();
  const points = page.getViewport({ scale: 1 });
  const most = Math.sqrt(MAX_CANVAS_PIXELS / (points.width * points.height));
  const scale = Math.min((width * Math.max(devicePixelRatio, MIN_DENSITY)) / points.width, most);
  const viewport = page.getViewport({ scale });
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(viewport.width);
  canvas.height = Math.round(viewport.height);
  canvas.style.cssText = 'position: absolute; inset: 0; width: 100%; height: 100%';

  const task = page.render({ canvas, viewport });
  signal.addEventListener('abort', () => task.cancel());
  await task.promise;
  signal.throwIfAborted();
  return canvas;
}

/** The text of a page. Not by its `getTextContent`, which fails in Safari before version 27. */
export async function textOf(page: PDFPageProxy): Promise<string> {
  const reader = (page.streamTextContent() as ReadableStream<TextContent>).getReader();
  const texts: string[] = [];
  for (let part = await reader.read(); !part.done; part = await reader.read())
    texts.push(...part.value.items.map((item) => ('str' in item ? item.str : '')));
  return texts.join(' ');
}
