import { lettersAndDigits } from '../functions/texts';

/** The name of a saved picture or video: ASCII letters, digits and points, as every system takes them. */
export function plainFileName(title: string): string {
  return visible(lettersAndDigits(title));
}

/** The name of a saved document: the title as it is, but for what would lead out of the folder. */
export function safeFileName(title: string): string {
  return visible(title.replace(/[/\\\p{Cc}]/gu, '_'));
}

/** Devices hide files that start with a point; a name that is nothing but an ending gets a made-up start. */
function visible(name: string): string {
  const ending = /\.[^.]+$/.exec(name)?.[0] ?? '';
  const start = name.slice(0, name.length - ending.length).replace(/^\.+/, '');
  return (start.trim() || `file${Date.now()}`) + ending;
}
