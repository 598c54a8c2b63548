import { Directive, input } from '@angular/core';
import type { Lead } from '#domain/leads/lead';
import { CardPager } from '#shared/page/card-pager';

/** Draws a lane's cards in pages: they come all at once, and may be thousands. */
@Directive({ selector: '[appLaneCards]', exportAs: 'laneCards' })
export class LaneCardsDirective {
  readonly leads = input.required<readonly Lead[]>({ alias: 'appLaneCards' });
  readonly pager = new CardPager(this.leads, { keepsPages: true });
}
