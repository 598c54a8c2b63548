import { Injectable } from '@angular/core';

/**
 * The styles that reach a picture. Copying all of them, several hundred, takes a minute for a plan of 5,000 units.
 * `text-overflow` stays out: Safari draws texts a trace wider there, and "Tower A" would become "Tower…".
 */
const STYLES =
  `display position box-sizing width height flex flex-wrap gap align-items justify-content grid-template-columns
  grid-template-rows grid-row margin padding border-width border-style border-color border-radius box-shadow
  background-color background-clip color font-family font-size font-weight font-stretch line-height text-align
  white-space overflow opacity filter`.split(/\s+/);

/** Pictures of parts of a page. */
@Injectable({ providedIn: 'root' })
export class PagePicture {
  /** The element as a JPEG, sharp as on this screen, at most 16384 pixels wide or high. */
  async jpegOf(element: HTMLElement): Promise<Blob> {
    const { toCanvas } = await import('html-to-image');
    // The picture doesn't depend on the element's position, nor on what shines through it.
    const canvas = await toCanvas(element, {
      backgroundColor: groundOf(element),
      includeStyleProperties: STYLES,
      style: { margin: '0' },
    });
    return new Promise((resolve, reject) =>
      canvas.toBlob(
        (picture) => (picture ? resolve(picture) : reject(new Error('The picture is empty.'))),
        'image/jpeg',
        1,
      ),
    );
  }
}

/** A JPEG has no transparent parts: they would come out black. */
function groundOf(element: HTMLElement): string {
  const { backgroundColor } = getComputedStyle(element);
  return backgroundColor === 'rgba(0, 0, 0, 0)' ? '#ffffff' : backgroundColor;
}
