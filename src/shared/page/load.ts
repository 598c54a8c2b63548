import {
  computed,
  DestroyRef,
  inject,
  type ResourceStatus,
  signal,
  untracked,
} from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { delay, RETRY_PAUSE } from '#core/functions/promises';

export interface LoadOptions<T, Args extends unknown[]> {
  /** Whether the blocking loader is shown while loading; without it the page shows `isLoading` in its own way. */
  loader?: boolean | ((...args: Args) => boolean);
  /** Runs when the newest request has been answered, after `value` has changed. */
  onLoaded?: (value: T, ...args: Args) => unknown;
  /** Runs when the newest request has failed. Without it the page shows `failed` in its own way. */
  onError?: (error: unknown, ...args: Args) => unknown;
}

/**
 * Loads data for a page: the newest request wins, and nothing happens once the page is destroyed. Nothing is fetched
 * before `run`. Call it in an injection context.
 */
export function load<T, Args extends unknown[] = []>(
  fetch: (...args: Args) => Promise<T>,
  options: NoInfer<LoadOptions<T, Args>> = {},
): Load<T, Args> {
  return new Load(fetch, options);
}

/** The value and status of a `load`, named as those of Angular's `resource`. */
export class Load<T, Args extends unknown[] = []> {
  private readonly loading = inject(LoadingService);
  private readonly page = inject(DestroyRef);
  private readonly loaded = signal<T | undefined>(undefined);
  private readonly state = signal<ResourceStatus>('idle');
  private readonly outcome = signal<ResourceStatus>('idle');
  private pending?: { hideLoader?: () => void };
  private lastArgs?: Args;

  /** The last value loaded. It stays during the next request, and when that fails. */
  readonly value = this.loaded.asReadonly();
  readonly status = this.state.asReadonly();
  readonly isLoading = computed(() => ['loading', 'reloading'].includes(this.state()));
  readonly failed = computed(() => this.state() === 'error');
  /** Like `failed`, but also while the next request is pending: for data that reloads by itself. */
  readonly lastFailed = computed(() => this.outcome() === 'error');
  readonly hasValue = computed(() => this.loaded() !== undefined);

  constructor(
    private readonly fetch: (...args: Args) => Promise<T>,
    private readonly options: LoadOptions<T, Args>,
  ) {}

  /** Fetches the value. Resolves with whether it was used: not if it failed or a newer request replaced it. */
  async run(...args: Args): Promise<boolean> {
    if (this.page.destroyed) return false;
    this.lastArgs = args;
    const { loader, onError } = this.options;
    const showsLoader = typeof loader === 'function' ? loader(...args) : loader;
    const request = {
      hideLoader: showsLoader ? this.loading.showWhileReading(this.page) : undefined,
    };
    this.settle(untracked(this.hasValue) ? 'reloading' : 'loading');
    this.pending = request;

    let value: T;
    try {
      value = await this.fetch(...args);
    } catch (error) {
      if (!this.isWanted(request)) return false;
      this.settle('error');
      await onError?.(error, ...args);
      return false;
    }
    if (!this.isWanted(request)) return false;
    await this.take(value, args);
    return true;
  }

  /** Repeats the last `run`, such as after a failure. */
  async retry(): Promise<void> {
    if (this.lastArgs) await this.run(...this.lastArgs);
  }

  /**
   * Fetches the value again in the background, because it has changed on the server: the page shows no sign of it until
   * the new value has arrived, and a failed request is sent again. If the page is waiting for a `run`, or that has
   * failed, this is another `run`.
   */
  async refresh(...args: Args): Promise<void> {
    if (['loading', 'reloading', 'error'].includes(untracked(this.state)))
      return void (await this.run(...args));
    const request = {};
    this.pending = request;
    const reply = await this.fetch(...args).then(
      (value) => ({ value }),
      () => undefined,
    );
    if (!this.isWanted(request)) return;
    if (reply) return this.take(reply.value, args);
    await delay(RETRY_PAUSE);
    if (this.isWanted(request)) await this.refresh(...args);
  }

  /** Replaces the value with a newer one of the page. A pending reply is dropped. */
  set(value: T): void {
    this.loaded.set(value);
    this.settle('local');
  }

  /** Clears the value. A pending reply is dropped. */
  reset(): void {
    this.loaded.set(undefined);
    this.settle('idle');
  }

  private isWanted(request: object): boolean {
    return this.pending === request && !this.page.destroyed;
  }

  private async take(value: T, args: Args): Promise<void> {
    this.loaded.set(value);
    this.settle('resolved');
    await this.options.onLoaded?.(value, ...args);
  }

  private settle(status: ResourceStatus): void {
    this.pending?.hideLoader?.();
    this.pending = undefined;
    this.state.set(status);
    if (!untracked(this.isLoading)) this.outcome.set(status);
  }
}
