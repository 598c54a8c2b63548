import { computed, DestroyRef, inject, linkedSignal, type Signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom, from, type Observable, of, switchMap, timer } from 'rxjs';
import { delay } from '#core/functions/promises';
import { type Load, load } from '#shared/page/load';

/** Milliseconds that most widgets wait before they ask, so that a page's requests don't go out all at once. */
export const WIDGET_DELAY = 200;
/** Milliseconds that a widget with data waits at most for those above it. */
const PATIENCE = 3000;

/** How a widget gets its data. */
export interface WidgetSource<Reply, Data> {
  /** Milliseconds between `run` and the request. */
  wait?: number;
  /** Called after the wait, and not at all once the page has closed. */
  request: () => Promise<Reply> | Observable<Reply>;
  /** Turns the reply into what the widget shows; by throwing it puts the widget in error. */
  read: (reply: Reply) => Data;
  /** Runs when the newest request has loaded its data. */
  onLoaded?: (data: Data) => unknown;
  /** For a widget whose section is left out when there is nothing to show in it. */
  isEmpty?: (data: Data) => boolean;
}

/**
 * One widget of a dashboard. It counts as loading until its first `run` has ended, and each run empties it first, so
 * that no figures appear under another project's or day's name. Only the newest request counts, and a failure stays
 * inside it. Create it in an injection context.
 */
export class WidgetState<Data, Reply = unknown> {
  private readonly reply: Load<Data, [above?: Promise<unknown>]>;

  /** None while it loads, and after a failure. */
  readonly data = computed(() => (this.error() ? undefined : this.reply.value()));
  readonly error = computed(() => this.reply.failed());
  readonly loading = computed(() => ['idle', 'loading'].includes(this.reply.status()));
  /** Whether the widget's section is shown: unless it is empty. While it loads again it stays, so that nothing jumps. */
  readonly isShown: Signal<boolean>;

  constructor({ wait, request, read, onLoaded, isEmpty }: WidgetSource<Reply, Data>) {
    const page = inject(DestroyRef);
    const fetch = async (above?: Promise<unknown>) => {
      const replies = (wait ? timer(wait) : of(0)).pipe(
        switchMap(() => from(request())),
        takeUntilDestroyed(page),
      );
      const reply = await firstValueFrom(replies);
      if (above) await Promise.race([above, delay(PATIENCE)]);
      return read(reply);
    };
    this.reply = load(fetch, { onLoaded });
    this.isShown = linkedSignal<{ loading: boolean; data?: Data }, boolean>({
      source: () => ({ loading: this.loading(), data: this.data() }),
      computation: ({ loading, data }, before) =>
        loading ? !!before?.value : data === undefined || !isEmpty?.(data),
    }).asReadonly();
  }

  /** Reloads the widget. */
  run(): void {
    void this.load();
  }

  /**
   * Reloads the widget, and resolves when that has ended. It waits for the widgets `above` it: if they appeared later,
   * they would push it down just when the user taps something in it.
   */
  load(above?: Promise<unknown>): Promise<unknown> {
    if (!this.error()) this.clear(); // a failure has left nothing to clear
    return this.reply.run(above);
  }

  /** Loads what it shows again in the background, as `Load.refresh` does. An empty widget waits for its `run`. */
  refresh(): void {
    if (this.reply.status() !== 'idle') void this.reply.refresh();
  }

  /** Empties the widget ahead of its next `run`. */
  clear(): void {
    this.reply.reset();
  }
}
