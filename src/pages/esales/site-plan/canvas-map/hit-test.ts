import type { Id } from '#core/models/id';
import type { PlanPoint, SitePlanMapItem } from '../site-plan-record';
import { boxAround, isInPolygon, overlap } from './geometry';
import { pinCorners } from './pin';
import type { Figure } from './scene';

/** A unit ("u") or a linked plan ("sp") that the user has chosen. */
export interface MapItemSelection {
  type: 'u' | 'sp';
  id: Id;
}

/** Which kinds of figure win a tap where several overlap. Badges take none. */
const PRECEDENCE: readonly Figure['kind'][][] = [
  ['circle', 'spot'],
  ['polygon'],
  ['pin'],
  ['rectangle'],
];

/** The item that a tap on this point of the plan hits. Among figures of one kind the first drawn wins. */
export function itemAt(scene: readonly Figure[], point: PlanPoint): SitePlanMapItem | undefined {
  const tap = boxAround(point, 0);
  const hits = scene.filter((figure) => overlap(figure.box, tap) && covers(figure, point));
  return PRECEDENCE.flatMap((kinds) => hits.filter(({ kind }) => kinds.includes(kind)))[0]?.item;
}

/** What a tap on an item selects; nothing for a spot or a plain area. */
export function selectionOf({ Link, Id }: SitePlanMapItem): MapItemSelection | undefined {
  if (Link?.SPId) return { type: 'sp', id: Link.SPId };
  return Id ? { type: 'u', id: Id } : undefined;
}

/** For a point inside the figure's box. */
function covers(figure: Figure, point: PlanPoint): boolean {
  switch (figure.kind) {
    case 'circle':
    case 'spot':
      return Math.hypot(point.X - figure.at.X, point.Y - figure.at.Y) <= figure.radius;
    case 'polygon':
      return isInPolygon(point, figure.corners);
    case 'pin':
      return isInPolygon(point, pinCorners(figure.at, figure.scale));
    default:
      return true;
  }
}
