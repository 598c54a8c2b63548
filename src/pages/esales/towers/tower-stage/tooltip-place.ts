import type { Size } from '../../../../shared/util/element-size';

/** Pixels between the tapped point and the card, and between the card and the page's edges. */
const GAP = 15;
const EDGE = 8;

/** Where a card stands in its page. */
export interface TooltipPlace {
  left: number;
  top: number;
  /** It stands below the point, for want of room above. */
  arrowTop: boolean;
  /** From the card's left edge to the point. */
  pointerLeft: number;
}

/** Centres a card above a point of the page, as far as it then stays whole. */
export function tooltipPlace(
  { x, y }: { x: number; y: number },
  card: Size,
  pageWidth: number,
): TooltipPlace {
  const left = Math.max(EDGE, Math.min(x - card.width / 2, pageWidth - card.width - EDGE));
  const above = y - card.height - GAP;
  return { left, top: above < 0 ? y + GAP : above, arrowTop: above < 0, pointerLeft: x - left };
}
