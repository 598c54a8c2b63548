import { afterRenderEffect, ElementRef, inject, type Signal, signal } from '@angular/core';
import type { Size } from '#shared/util/element-size';

/** Pixels between the tapped point and the card, and between the card and the page's edges. */
const GAP = 15;
const EDGE = 8;

/** The position of a card on its page. */
export interface TooltipPlace {
  left: number;
  top: number;
  /** It is below the point, for lack of space above. */
  arrowTop: boolean;
  /** From the card's left edge to the point. */
  pointerLeft: number;
}

/**
 * Keeps the calling component, which is positioned absolutely, at a point of its offset parent. Returns whether it is
 * below that point. Call it in an injection context.
 */
export function placeTooltip(
  pointIn: (parent: DOMRect) => { x: number; y: number },
): Signal<boolean> {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const isBelow = signal(false);
  afterRenderEffect(() => {
    const parent = (host.offsetParent ?? document.body).getBoundingClientRect();
    const place = tooltipPlace(pointIn(parent), host.getBoundingClientRect(), parent.width);
    host.style.left = `${place.left}px`;
    host.style.top = `${place.top}px`;
    host.style.setProperty('--pointer-left', `${place.pointerLeft}px`);
    isBelow.set(place.arrowTop);
  });
  return isBelow.asReadonly();
}

/** Centres a card above a point of the page, but keeps it fully visible. */
export function tooltipPlace(
  { x, y }: { x: number; y: number },
  card: Size,
  pageWidth: number,
): TooltipPlace {
  const left = Math.max(EDGE, Math.min(x - card.width / 2, pageWidth - card.width - EDGE));
  const above = y - card.height - GAP;
  return { left, top: above < 0 ? y + GAP : above, arrowTop: above < 0, pointerLeft: x - left };
}
