import { computed, signal } from '@angular/core';
import type { Band, HotSpots, Point } from './hot-spots';

/** The times and distances that distinguish a drag from a swipe or a scroll. */
const DRAG_LIMITS = {
  /** Milliseconds that a finger rests on a card before the card is lifted. */
  pressTime: 600,
  /** Milliseconds after a lane has scrolled in which no card follows the finger. */
  scrollPause: 1000,
  /** The number of move events in a touch that count as a trembling finger. */
  ignoredMoves: 4,
  /** Pixels that a swipe must exceed. */
  swipeDistance: 30,
};

/** What a drag needs from its board. */
export interface DragBoard<Card> {
  /** The index of the lane in view. */
  lane(): number;
  /** A card is lifted at this point. */
  lift(card: Card, at: Point): void;
  /** The lifted card follows the finger. */
  carry(to: Point): void;
  /** A card rests at an edge, or the lanes were swiped. */
  changeLane(direction: 'left' | 'right'): void;
  /** A card was released while another lane was in view than when it was lifted. */
  drop(card: Card, lane: number): void;
  /** A card was released on the active lost-lead area. */
  lose(card: Card): void;
  /** The finger has moved up, or down. */
  showHeader(show: boolean): void;
}

/** One finger on the board, from its start to its end. */
interface Touch {
  start: Point;
  /** Where the last move event was. */
  last?: Point;
  moves: number;
}

/**
 * Tells a long press with its drag from a swipe and a scroll. It works with points and cards, and doesn't depend on the
 * DOM.
 */
export class BoardDrag<Card> {
  private readonly lifted = signal<{ card: Card; startingLane: number } | undefined>(undefined);
  private readonly band = signal<Band | undefined>(undefined);
  private readonly isLosing = signal(false);
  private touch?: Touch;
  private safeToDrag = true;
  private signalTimer?: ReturnType<typeof setTimeout>;
  private scrollManager?: ReturnType<typeof setTimeout>;
  private scooter?: ReturnType<typeof setInterval>;

  /** The card that is lifted. */
  readonly swimmer = computed(() => this.lifted()?.card);
  /** The band that the card is in; none before it follows the finger. */
  readonly direction = this.band.asReadonly();
  /** A release now marks the lead as lost. */
  readonly exitPoolActive = this.isLosing.asReadonly();
  /** The index of the lane that a release now moves the card to. */
  readonly targetLane = computed(() => {
    const [lifted, lane] = [this.lifted(), this.board.lane()];
    return lifted && !this.isLosing() && lane !== lifted.startingLane ? lane : undefined;
  });

  constructor(
    private readonly board: DragBoard<Card>,
    private readonly hotSpots: Pick<HotSpots, 'bandAt' | 'checkInterval'>,
    private readonly limits = DRAG_LIMITS,
  ) {}

  get isFingerDown(): boolean {
    return !!this.touch;
  }

  /** A finger is put down, on a card or beside one. */
  touchStart(start: Point, card?: Card): void {
    this.touch = { start, moves: 0 };
    if (card === undefined) return;
    this.signalTimer = setTimeout(() => {
      this.board.lift(card, start);
      this.lifted.set({ card, startingLane: this.board.lane() });
    }, this.limits.pressTime);
  }

  touchMove(point: Point): void {
    const { touch } = this;
    if (!touch) return;
    clearTimeout(this.signalTimer);
    touch.last = point;
    touch.moves += 1;
    if (this.lifted() && this.safeToDrag && touch.moves > this.limits.ignoredMoves) {
      this.board.carry(point);
      this.scoot(this.hotSpots.bandAt(point));
    }
    this.moveHeader(point.x - touch.start.x, point.y - touch.start.y);
  }

  /** The finger is lifted: the card is dropped, or the touch may have been a swipe. */
  touchEnd(point: Point): void {
    const [touch, card, lane] = [this.touch, this.swimmer(), this.targetLane()];
    const isLost = this.isLosing();
    this.resetValues();
    if (card === undefined) this.determineDirection(touch, point);
    else if (isLost) this.board.lose(card);
    else if (lane !== undefined) this.board.drop(card, lane);
  }

  /** A lane has scrolled, which must not be taken for a drag. */
  laneScrolled(): void {
    // A lane that is scrolled to its end moves when the lifted card leaves it.
    if (this.lifted()) return;
    this.safeToDrag = false;
    clearTimeout(this.signalTimer);
    clearTimeout(this.scrollManager);
    this.scrollManager = setTimeout(() => (this.safeToDrag = true), this.limits.scrollPause);
  }

  /** Ends the touch without any effect. */
  resetValues(): void {
    clearTimeout(this.signalTimer);
    clearTimeout(this.scrollManager);
    clearInterval(this.scooter);
    this.scooter = undefined;
    this.touch = undefined;
    this.safeToDrag = true;
    this.lifted.set(undefined);
    this.band.set(undefined);
    this.isLosing.set(false);
  }

  /** One timer serves the whole drag: each tick acts on the band of that moment. */
  private scoot(band: Band): void {
    this.band.set(band);
    if (band !== 'bottom') this.isLosing.set(false);
    this.scooter ??= setInterval(() => this.tick(), this.hotSpots.checkInterval());
  }

  private tick(): void {
    const band = this.band();
    if (band === 'bottom') this.isLosing.set(true);
    else if (band === 'left' || band === 'right') this.board.changeLane(band);
  }

  /** While a card follows the finger the header only ever hides. */
  private moveHeader(dx: number, dy: number): void {
    if (Math.abs(dy) <= Math.abs(dx)) return;
    if (dy < 0 || !this.band()) this.board.showHeader(dy > 0);
  }

  private determineDirection(touch: Touch | undefined, end: Point): void {
    const { swipeDistance } = this.limits;
    if (!touch?.last || Math.abs(end.y - touch.last.y) >= swipeDistance) return;
    const [dx, dy] = [end.x - touch.start.x, end.y - touch.start.y];
    if (Math.abs(dx) > swipeDistance && Math.abs(dx) >= Math.abs(dy))
      this.board.changeLane(dx < 0 ? 'right' : 'left');
  }
}
