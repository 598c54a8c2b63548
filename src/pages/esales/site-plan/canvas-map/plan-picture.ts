import { CANVAS_ICONS } from '#core/constants/icon-glyphs';
import { SPOT_FONT } from './painter';

/** The loaded picture of a plan. */
export interface PlanPicture {
  image: HTMLImageElement;
  /** Its natural size. */
  width: number;
  height: number;
  /** The colour of its corner, which continues around it; none when the browser doesn't allow it to be read. */
  ground?: string;
}

/** Loads a plan's picture, and the icons that are drawn over it. */
export async function loadPlanPicture(address: string): Promise<PlanPicture> {
  const [image] = await Promise.all([
    // Only a picture with cross-origin access can be exported. If its server refuses that, the plan is still shown.
    loadImage(address, 'anonymous').catch(() => loadImage(address)),
    document.fonts.load(SPOT_FONT, Object.values(CANVAS_ICONS).join('')).catch(() => undefined),
  ]);
  return { image, width: image.naturalWidth, height: image.naturalHeight, ground: groundOf(image) };
}

/** Resolves when the picture behind an address has arrived. */
export function loadImage(address: string, crossOrigin?: 'anonymous'): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = () => reject(new Error('Image loading failed'));
    Object.assign(image, { crossOrigin: crossOrigin ?? null, alt: '', src: address });
  });
}

function groundOf(image: HTMLImageElement): string | undefined {
  const context = document.createElement('canvas').getContext('2d', { willReadFrequently: true })!;
  try {
    context.drawImage(image, 0, 0, 1, 1, 0, 0, 1, 1);
    const [red, green, blue, alpha = 0] = context.getImageData(0, 0, 1, 1).data;
    return `rgb(${red} ${green} ${blue} / ${alpha / 255})`;
  } catch {
    return undefined;
  }
}
