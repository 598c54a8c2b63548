/** The colours that a room is furnished with. */
export interface Colours {
  readonly wall: string;
  readonly floor: string;
  readonly cloth: string;
  readonly accent: string;
  /** The colour of shadows at that time of day. */
  readonly shade: string;
  readonly leaf: string;
}

/** Where the back wall of a room lies in the picture. */
export const ROOM = { left: 190, right: 1010, top: 120, floor: 560 } as const;

export const STEEL = '#3c4043';
export const WHITE = '#ffffff';
export const DARK_WOOD = '#2b211b';
