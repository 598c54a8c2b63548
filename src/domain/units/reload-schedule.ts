import { GrowingPauses } from '#core/functions/growing-pauses';

/** The pause after a first failure, in milliseconds. */
const FIRST_PAUSE = 5_000;
/**
 * For how many milliseconds a pending reload delays the next. Without a reply the time grows, up to `LONGEST_PATIENCE`.
 */
const PATIENCE = 10_000;
const LONGEST_PATIENCE = 30_000;

/** What the schedule needs to know of a page that shows units. */
export interface LivePage {
  /** Resolves with whether the units of the reply are shown. */
  reload(): Promise<boolean>;
  isOnScreen(): boolean;
  /**
   * Whether the page is notified of changes; undefined while that isn't known yet. A page that isn't notified polls.
   */
  isNotified(): boolean | undefined;
  /** Milliseconds between polls. */
  pollPause(): number;
}

interface Pending {
  isReload: boolean;
  since: number;
}

/**
 * Decides when a page reloads its units. A change counts as shown when the reply to a later request is on screen, not
 * when that request was sent: until then the page tries again, less and less often.
 */
export class ReloadSchedule {
  /** Something may have changed that the page doesn't show. */
  private isStale = false;
  /** The newest request. The outcome of earlier ones doesn't matter. */
  private pending?: Pending;
  /** Polls count from here: the last request, or the end of a connection. */
  private askedAt = Infinity;
  private readonly pauses = new GrowingPauses(FIRST_PAUSE, () => this.page.pollPause());
  private pauseEndsAt = 0;
  private patience = PATIENCE;
  private wasAway = false;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly page: LivePage) {}

  /** Something has changed: reloads now, or when requests and pauses allow. */
  refresh(): void {
    this.isStale = true;
    this.update();
  }

  /** Delays reloads during a request of the user's. If that resolves with false, it counts as a failed reload. */
  during<T>(request: Promise<T>): Promise<T> {
    // The reload that it overtakes may have been about something else.
    if (this.pending?.isReload) this.isStale = true;
    return this.follow(request, false);
  }

  /** The page is notified of changes again, but it has missed the earlier ones. */
  connected(): void {
    if (this.askedAt === Infinity) return;
    // A reload that was sent without a connection may hang until its time limit.
    if (this.pending?.isReload) this.pending = undefined;
    this.pauseEndsAt = 0;
    this.refresh();
  }

  /** The page is no longer notified of changes. */
  disconnected(): void {
    // Devices that lost the connection at the same time shouldn't poll at the same time.
    this.askedAt = performance.now() - (Math.random() / 2) * this.page.pollPause();
    this.update();
  }

  /** Reloads if it is time, else sets the timer. Call it when the page has come on screen or left it. */
  update(): void {
    clearTimeout(this.timer);
    const isAway = !this.page.isOnScreen();
    // A phone that was asleep notices only now that it has missed changes.
    if ((isAway || this.wasAway) && !this.page.isNotified()) this.isStale = true;
    // A user who returns to a page doesn't have to wait for the pause.
    if (isAway) this.pauseEndsAt = 0;
    this.wasAway = isAway;
    const wait = this.dueAt() - performance.now();
    if (wait <= 0) this.reload();
    else if (wait < Infinity) this.timer = setTimeout(() => this.update(), wait);
  }

  private dueAt(): number {
    const { page, pending } = this;
    const waitsForUser = pending && !pending.isReload;
    if (waitsForUser || !page.isOnScreen() || page.isNotified() === undefined) return Infinity;
    const due = this.isStale ? this.pauseEndsAt : this.nextPollAt();
    return pending ? Math.max(due, pending.since + this.patience) : due;
  }

  private nextPollAt(): number {
    return this.page.isNotified() ? Infinity : this.askedAt + this.page.pollPause();
  }

  private reload(): void {
    if (this.pending) this.patience = Math.min(this.patience + PATIENCE, LONGEST_PATIENCE);
    this.isStale = false;
    void this.follow(this.page.reload(), true);
  }

  private async follow<T>(request: Promise<T>, isReload: boolean): Promise<T> {
    const since = (this.askedAt = performance.now());
    const pending = (this.pending = { isReload, since });
    let result: T | false = false;
    try {
      return (result = await request);
    } finally {
      if (this.pending === pending) this.end(result !== false);
    }
  }

  private end(isShown: boolean): void {
    this.pending = undefined;
    if (isShown) {
      this.pauses.reset();
      this.pauseEndsAt = 0;
      this.patience = PATIENCE;
    } else {
      this.isStale = true;
      this.pauseEndsAt = performance.now() + this.pauses.next();
    }
    this.update();
  }
}
