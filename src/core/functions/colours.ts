/** Grounds of avatars without a photo. */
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

/** The text colour that can be read on a ground such as "#b61d22". */
export function textColourOn(ground: string | null | undefined): '#2c2c2c' | '#ffffff' {
  if (!ground) return '#2c2c2c';
  const [red, green, blue] = [0, 2, 4].map((at) =>
    parseInt(ground.replace('#', '').slice(at, at + 2), 16),
  );
  return 0.299 * red! + 0.587 * green! + 0.114 * blue! > 150 ? '#2c2c2c' : '#ffffff';
}
