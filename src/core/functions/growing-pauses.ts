/**
 * The pauses between attempts: each is twice as long as the last, up to a limit. They vary at random, so that devices
 * that failed together don't all come back together.
 */
export class GrowingPauses {
  private failures = 0;

  /** Both in milliseconds; the limit is read at each pause. */
  constructor(
    private readonly first: number,
    private readonly longest: () => number,
  ) {}

  /** How many milliseconds to wait after one more failure. */
  next(): number {
    const pause = Math.min(this.first * 2 ** this.failures, this.longest());
    this.failures += 1;
    return pause * (0.75 + Math.random() / 2);
  }

  /** An attempt has succeeded: the next pause is a first one. */
  reset(): void {
    this.failures = 0;
  }
}
