/** Background colours of avatars without a photo. */
export const secondaryColors = [
  '#ff661f',
  '#ab3701',
  '#0fb9bf',
  '#007c80',
  '#7474c1',
  '#484882',
  '#fcb40a',
  '#a97600',
  '#07a35d',
  '#006d3c',
] as const;

/** Any of the avatar colours. */
export function randomColour(): string {
  return secondaryColors[Math.floor(Math.random() * secondaryColors.length)]!;
}

type TextColour = '#2c2c2c' | '#ffffff';

/** The text colour that is readable on a background such as "#b61d22". */
export function textColourOn(ground: string | null | undefined): TextColour {
  return !ground || brightness(ground) > 150 ? '#2c2c2c' : '#ffffff';
}

/** The colour of large initials on an avatar's background: on orange and turquoise, white is too pale. */
export function initialsColourOn(ground: string): TextColour {
  return brightness(ground) > 130 ? '#2c2c2c' : '#ffffff';
}

/** From 0 to 255, as the eye weighs the colours. */
function brightness(colour: string): number {
  const [red, green, blue] = [0, 2, 4].map((at) =>
    parseInt(colour.replace('#', '').slice(at, at + 2), 16),
  );
  return 0.299 * red! + 0.587 * green! + 0.114 * blue!;
}
