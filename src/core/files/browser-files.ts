import { dataAddress } from '#core/platform/data-address';
import { drawnPicture } from './drawn-picture';
import { redrawnPicture, safeFileName } from './file-names';

/** Long enough for the browser to read the content. */
const KEPT_FOR = 10_000;

/** Has the browser save the content as a file. */
export function saveInBrowser(content: Blob, fileName: string): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(content);
  link.download = fileName;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), KEPT_FOR);
}

/** Has the browser save a picture from another address, as JPEG or PNG. */
export async function savePictureInBrowser(address: string, fileName: string): Promise<void> {
  const picture = await readablePicture(address);
  const { name, type } = redrawnPicture(safeFileName(fileName));
  const size = { width: picture.naturalWidth, height: picture.naturalHeight };
  const content = await drawnPicture(size, (context) => context.drawImage(picture, 0, 0), type);
  saveInBrowser(content, name);
}

/**
 * Loads a picture that may be drawn and saved. Many file stores allow that only when a request asks for it, and the copy
 * that the browser has kept since it showed the picture lacks the permission. Then the picture is fetched again.
 */
export async function readablePicture(address: string): Promise<HTMLImageElement> {
  const reply = await fetch(address).catch(() => fetch(address, { cache: 'no-store' }));
  const picture = new Image();
  picture.src = await dataAddress(await reply.blob());
  await picture.decode();
  return picture;
}
