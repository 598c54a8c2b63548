import type {
  Anchor,
  PlanPoint,
  SitePlanMapItem,
  SitePlanRecord,
  SitePlanShape,
} from '../site-plan-record';
import { type Box, boxAround, boxOf, polygonCentroid } from './geometry';

const DEFAULT_COLOUR = '#333333';
const LINK_COLOUR = '#7474C1';
/** The opacity of a colour that comes without one. */
const DEFAULT_ALPHA = '80';
/** The tap radius of a spot whose shape has none. */
const SPOT_REACH = 32;
const RAISED_PIN = 1.5;
/** No pin, badge or spot is drawn farther from its place. */
const MARK_REACH = 36;

/** How a shape is filled. */
export interface Paint {
  fill: string;
  outline?: string;
  shadow: boolean;
}

/** One thing that is drawn, in plan pixels. */
export type Figure = { item: SitePlanMapItem; box: Box } & (
  | { kind: 'rectangle'; paint: Paint }
  | { kind: 'polygon'; paint: Paint; corners: readonly PlanPoint[] }
  | { kind: 'circle'; paint: Paint; at: PlanPoint; radius: number }
  | { kind: 'pin'; at: PlanPoint; colour: string; scale: number; count: number }
  | { kind: 'badge'; at: PlanPoint; count: number }
  | { kind: 'spot'; at: PlanPoint; radius: number }
);

/** What an item is. */
function kindOf(item: SitePlanMapItem): 'link' | 'unit' | 'spot' | 'area' {
  if (item.Link?.SPId) return 'link';
  if (item.Id) return 'unit';
  return item.Spot && item.Shapes ? 'spot' : 'area';
}

/** All that is drawn over a plan's picture, from the bottom to the top. */
export function sceneOf(plan: SitePlanRecord): Figure[] {
  return (plan.MapJson ?? [])
    .filter((item) => !item.Inactive)
    .flatMap((item) => (kindOf(item) === 'spot' ? spotOf(item) : figuresOf(item, plan)));
}

function figuresOf(item: SitePlanMapItem, plan: SitePlanRecord): Figure[] {
  const paint = paintOf(item, plan);
  return (item.Shapes ?? []).flatMap((shape) => {
    const body = bodyOf(shape, item, paint);
    if (!body) return [];
    const mark = markOf(shape, item, plan);
    return mark ? [body, mark] : [body];
  });
}

/** Units of these two kinds of plan are outlined; everything else casts a shadow. */
function paintOf(item: SitePlanMapItem, { Type }: SitePlanRecord): Paint {
  const bordered = kindOf(item) === 'unit' && (Type === 'Siteplan' || Type === 'Image');
  if (!item.Color) return { fill: DEFAULT_COLOUR + (bordered ? '40' : '00'), shadow: !bordered };
  const fill = item.Color + (item.Alpha || DEFAULT_ALPHA);
  return { fill, outline: bordered ? item.Color : undefined, shadow: !bordered };
}

function bodyOf(shape: SitePlanShape, item: SitePlanMapItem, paint: Paint): Figure | undefined {
  switch (shape.Type) {
    case 'R': {
      const box = boxOf([shape, { X: shape.X + shape.Width, Y: shape.Y + shape.Length }]);
      return { kind: 'rectangle', item, box, paint };
    }
    case 'P': {
      const corners = shape.Points ?? [];
      return { kind: 'polygon', item, box: boxOf(corners), paint, corners };
    }
    case 'C': {
      const radius = Math.abs(shape.Radius ?? 0);
      return { kind: 'circle', item, box: boxAround(shape, radius), paint, at: shape, radius };
    }
    default:
      return undefined;
  }
}

/** The pin or badge of a shape, where it has one. */
function markOf(
  shape: SitePlanShape,
  item: SitePlanMapItem,
  { Type, ShowInterest }: SitePlanRecord,
): Figure | undefined {
  const count = ShowInterest ? Math.max(item.InterestCount ?? 0, 0) : 0;
  const isLink = kindOf(item) === 'link';
  const isLanded = Type === 'Landed-Image';
  const anchor = count || isLink || isLanded ? anchorOf(shape) : undefined;
  if (!anchor) return undefined;

  if (Type === 'Image') {
    if (!count || anchor.width === undefined) return undefined;
    const at = { X: anchor.X + anchor.width / 2 - 20, Y: anchor.Y };
    return { kind: 'badge', item, box: boxAround(at, MARK_REACH), at, count };
  }
  const colour = isLink ? LINK_COLOUR : item.Color || DEFAULT_COLOUR;
  const scale = isLink || (isLanded && count) ? RAISED_PIN : 1;
  const box = boxAround(anchor, MARK_REACH);
  return { kind: 'pin', item, box, at: anchor, colour, scale, count };
}

function spotOf(item: SitePlanMapItem): Figure[] {
  const [shape] = item.Shapes ?? [];
  const at = shape && centreOf(shape);
  if (!at) return [];
  const radius = ('Radius' in shape && shape.Radius) || SPOT_REACH;
  return [{ kind: 'spot', item, box: boxAround(at, Math.max(radius, MARK_REACH)), at, radius }];
}

function anchorOf(shape: SitePlanShape): Anchor | undefined {
  return (shape.Type === 'R' && shape.Center) || centreOf(shape);
}

function centreOf(shape: SitePlanShape): Anchor | undefined {
  if (shape.Type === 'P') return polygonCentroid(shape.Points ?? []);
  if (shape.Type !== 'R') return { X: shape.X, Y: shape.Y };
  return { X: shape.X + shape.Width / 2, Y: shape.Y + shape.Length / 2, width: shape.Width };
}
