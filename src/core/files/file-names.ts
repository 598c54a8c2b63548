import { MediaKind } from '#core/constants/project-codes';
import { lettersAndDigits } from '#core/functions/texts';
import { mediaTypeOf } from './media-types';

/** The name under which a medium is saved: its title, with the extension from its address or else from its kind. */
export function mediaFileName(title: string, address: string, kind: MediaKind): string {
  if (kind === MediaKind.VIRTUAL_TOUR) return title;
  if (kind === MediaKind.PDF) return title.endsWith('.pdf') ? title : `${title}.pdf`;
  const [type, usual] = kind === MediaKind.VIDEO ? ['video/*', 'mp4'] : ['image/*', 'jpg'];
  const ending = /^[^?#]*\.(\w+)(?:[?#]|$)/.exec(address)?.[1];
  return `${title}.${ending && mediaTypeOf(ending) === type ? ending : usual}`;
}

/**
 * How a browser saves a picture that it has redrawn: as JPEG where the name says so, else as PNG with that extension.
 */
export function redrawnPicture(fileName: string): { name: string; type: string } {
  if (/\.jpe?g$/i.test(fileName)) return { name: fileName, type: 'image/jpeg' };
  const start = mediaTypeOf(fileName) === 'image/*' ? fileName.replace(/\.\w+$/, '') : fileName;
  return { name: `${start}.png`, type: 'image/png' };
}

/** The name of a saved picture or video: ASCII letters, digits and points, as every system takes them. */
export function plainFileName(title: string): string {
  return visible(lettersAndDigits(title));
}

/** The name of a saved document: the title as it is, but for what would lead out of the folder. */
export function safeFileName(title: string): string {
  return visible(title.replace(/[/\\\p{Cc}]/gu, '_'));
}

/** Devices hide files that start with a point; a name that is only an extension gets a made-up start. */
function visible(name: string): string {
  const ending = /\.[^.]+$/.exec(name)?.[0] ?? '';
  const start = name.slice(0, name.length - ending.length).replace(/^\.+/, '');
  return (start.trim() || `file${Date.now()}`) + ending;
}
