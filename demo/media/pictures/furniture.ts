import { Dice } from './dice';
import { Colours } from './room-colours';
import { bathroom, kitchen, study } from './household-rooms';
import { bedroom, livingRoom } from './living-rooms';
import { gym, pool } from './club-rooms';

const ROOMS = { living: livingRoom, bedroom, kitchen, bathroom, study, pool, gym };

/** What a room is furnished as. */
export type Furnishing = keyof typeof ROOMS;

export const isFurnishing = (name: string): name is Furnishing => Object.hasOwn(ROOMS, name);

/** All that stands in a room, drawn from back to front. */
export const furniture = (d: Dice, kind: Furnishing, colours: Colours): string =>
  ROOMS[kind](d, colours);
