import { Dice } from './dice';
import { mix } from './shapes';

/** What a building is made of. Lengths are metres, `pier` and `split` shares of a bay. */
export interface BuildingStyle {
  readonly wall: string;
  readonly trim: string;
  readonly frame: string;
  readonly slab: string;
  /** Height of the ground floor. */
  readonly base: number;
  /** Width of one window with the wall around it. */
  readonly bay: number;
  readonly pier: number;
  readonly sill: number;
  readonly head: number;
  /** The position of the bar that divides a window. */
  readonly split: number;
  readonly balcony?: 'ribbon' | 'bay';
  readonly depth: number;
  /** One bay in `every` has balconies, counted from bay `first`. */
  readonly every: number;
  readonly first: number;
  readonly solid?: boolean;
  /** Share of balcony places with a plant. */
  readonly planted: number;
  readonly bands?: boolean;
  /** One bay in `blind` has no window, another one on each floor with `shift`. */
  readonly blind?: number;
  readonly shift?: boolean;
  readonly finsPerBay?: number;
  /** Seen from afar: small things are left out. */
  readonly far?: boolean;
}

const WALLS = [
  ...['#efeae0', '#e6dccb', '#d9c6a8', '#c9977a', '#b06a52', '#9aa597', '#7d8b93', '#5b646b'],
  ...['#f4f2ee', '#c8cdca'],
];
const METALS = ['#3c4043', '#5a4a40', '#2f3a40', '#8b8f8f', '#a9885f'];
const FINS = ['#a9885f', '#e9e4da', '#b98f6d', '#767d80'];

const LOW_FRONTS = ['punched', 'stacked', 'ribbon', 'frame'] as const;
const TALL_FRONTS = ['ribbon', 'ribbon', 'stacked', 'frame', 'finned'] as const;

/** Picks the style of one building at random: low houses get quieter fronts than towers. */
export function buildingStyle(d: Dice, low: boolean): BuildingStyle {
  const wall = d.pick(low ? WALLS.slice(0, 8) : WALLS);
  const plain: BuildingStyle = {
    wall,
    trim: d.pick(METALS),
    frame: d.pick(METALS),
    slab: mix(wall, '#ffffff', 0.55),
    base: 4.6,
    bay: d.between(3.2, 4.6),
    pier: 0.14,
    sill: 0.75,
    head: 0.5,
    split: d.pick([0.5, 0.34, 0.66]),
    depth: 1.5,
    every: 2,
    first: 0,
    planted: d.between(0.05, 0.35),
  };
  return { ...plain, ...frontsOf(d)[d.pick<keyof Fronts>(low ? LOW_FRONTS : TALL_FRONTS)] };
}

type Fronts = ReturnType<typeof frontsOf>;

/** The kinds of front: balconies around, balconies above each other, a grid, fins, single windows. */
function frontsOf(d: Dice) {
  return {
    ribbon: {
      balcony: 'ribbon',
      pier: 0.05,
      sill: 0.1,
      head: 0.4,
      depth: d.between(1.3, 2),
      solid: d.chance(0.3),
    },
    stacked: {
      balcony: 'bay',
      every: d.whole(2, 3),
      first: d.whole(0, 1),
      sill: 0.5,
      solid: d.chance(0.4),
    },
    frame: {
      pier: 0.1,
      sill: 0.35,
      head: 0.45,
      bands: true,
      blind: d.pick([0, 4, 5]),
      shift: d.chance(0.5),
    },
    finned: {
      pier: 0.03,
      sill: 0.5,
      head: 0.2,
      bands: true,
      finsPerBay: d.whole(1, 2),
      trim: d.pick(FINS),
    },
    punched: { pier: 0.24, sill: 0.7, head: 0.55, balcony: 'bay', every: 3, first: 1, depth: 1.1 },
  } as const satisfies Record<string, Partial<BuildingStyle>>;
}
