import type { ScrollDetail } from '@ionic/angular';

/** Pixels by which a finger may move back without changing direction. */
const TREMBLE = 20;

/**
 * Corrects the start of a scroll movement, which Ionic gets wrong: it treats a quick change of direction as the same
 * movement, and leaves out the first step.
 */
export class ScrollMovement {
  /** Where the movement began, according to Ionic and in fact. */
  private ionicStart?: number;
  private start = 0;
  private position?: number;
  /** The furthest position that the movement has reached. */
  private furthest = 0;

  /** @param end the last position to which the content scrolls */
  constructor(private readonly end: () => number) {}

  /** The scroll event with the movement's real start. Pass in every event, in order. */
  follow<T extends Pick<ScrollDetail, 'startY' | 'currentY'>>(event: T): T & { deltaY: number } {
    const { startY, currentY } = event;
    if (startY !== this.ionicStart) this.begin(this.position ?? startY, currentY);
    else if ((currentY - this.furthest) * (this.furthest - this.start) >= 0)
      this.furthest = currentY;
    else this.turnBack(currentY);
    this.ionicStart = startY;
    this.position = currentY;
    return { ...event, startY: this.start, deltaY: currentY - this.start };
  }

  private begin(start: number, furthest: number): void {
    this.start = start;
    this.furthest = furthest;
  }

  private turnBack(position: number): void {
    // On iOS the content springs back when it was pulled past its end.
    const turn = Math.min(this.furthest, this.end());
    if (Math.abs(position - turn) > TREMBLE) this.begin(turn, position);
  }
}
