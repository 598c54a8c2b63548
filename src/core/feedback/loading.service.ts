import { computed, type DestroyRef, inject, Injectable, signal } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, type Observable, Subject, takeUntil, tap, throwIfEmpty } from 'rxjs';
import { LoadingType } from '#core/constants/loading-type';
import { delay } from '#core/functions/promises';
import type { LoadingEvent, LoadingExtras } from '#core/models/loading-event';

/** A loader that ends within this time never shows, and one that starts again within it stays. */
const SETTLING_TIME = 50;

/** The key of the loader that `showLoading` shows and `hideLoading` hides. */
const BY_HAND = {};

/** The failure of a request that the user has cancelled. */
export class CancelledError extends Error {}

/**
 * Shows and hides the loader and the call panel, which the shell draws. The loader stays until the last task that shows
 * it has ended. It covers everything while something is sent. While a page only reads, the buttons that leave the page
 * stay usable.
 */
@Injectable({ providedIn: 'root' })
export class LoadingService {
  private readonly router = inject(Router);
  /**
   * Each task that shows the loader, with the address of the page that it reads for; without one, it sends something.
   */
  private readonly tasks = new Map<object, string | undefined>();
  private callPanel?: LoadingExtras;
  private readonly events = new Subject<LoadingEvent>();
  private readonly cancellableRequests = signal(0);
  private readonly cancelled = new Subject<void>();
  private readonly onlyReads = signal(false);
  private readonly besideBar = signal(false);

  /** Emits the state of the loader and the call panel after each change. */
  readonly loadingSubscription = this.events.asObservable();
  /** The loader offers to cancel what is sent. */
  readonly canCancel = computed(() => this.cancellableRequests() > 0);
  /**
   * The page on screen reads, and nothing is sent: the buttons that leave it stay usable under the loader. This turns
   * false just before the loader hides, so that the browser styles the new content only once.
   */
  readonly mayLeave = this.onlyReads.asReadonly();
  /** The loader leaves the side bar free. Unlike `mayLeave` this stays true until the loader has gone. */
  readonly isBesideBar = this.besideBar.asReadonly();

  constructor() {
    // The loader hides as soon as its page is left, and shows again on return if the page is still reading.
    this.router.events.pipe(filter((event) => event instanceof NavigationEnd)).subscribe(() => {
      if (this.isLoaderUp()) void this.announce(LoadingType.General);
      else this.tell(LoadingType.General);
    });
  }

  /** The loader or the call panel is shown. */
  get isLoading(): boolean {
    return this.isLoaderUp() || !!this.callPanel;
  }

  /** One of them covers everything, even the buttons that leave the page. */
  get coversAll(): boolean {
    return !!this.callPanel || [...this.tasks.values()].includes(undefined);
  }

  /** Shows the loader over what a page reads, until the returned function is called, or the page was left. */
  showWhileReading(page?: DestroyRef): () => void {
    return this.show(this.router.url, page);
  }

  /** `showWhileReading` until a task has ended. */
  whileReading<T>(task: Promise<T>, page?: DestroyRef): Promise<T> {
    return task.finally(this.showWhileReading(page));
  }

  /** Covers everything with the loader until a task has ended, or the given page has gone. */
  during<T>(task: Promise<T>, page?: DestroyRef): Promise<T> {
    return task.finally(this.show(undefined, page));
  }

  /** Lets the user cancel a request on the loader. It then fails with a `CancelledError`. */
  cancellable<T>(request: Observable<T>): Observable<T> {
    const count = (step: number) => () => this.cancellableRequests.update((now) => now + step);
    return request.pipe(
      takeUntil(this.cancelled),
      throwIfEmpty(() => new CancelledError()),
      tap({ subscribe: count(1), finalize: count(-1) }),
    );
  }

  /** Cancels what can be cancelled. */
  cancel(): void {
    this.cancelled.next();
  }

  /** Shows the loader, or with extras the call panel. For the loader prefer `during`, which can't forget to hide it. */
  async showLoading(extras?: LoadingExtras): Promise<void> {
    if (!extras) return this.add(BY_HAND);
    if (this.callPanel) return;
    this.callPanel = extras;
    await this.announce(LoadingType.Call);
  }

  /** Takes back `showLoading`: of the loader, or of the call panel. */
  async hideLoading(call = false): Promise<void> {
    if (!call) return this.remove(BY_HAND);
    if (!this.callPanel) return;
    this.callPanel = undefined;
    await this.announce(LoadingType.Call);
  }

  private show(address: string | undefined, page?: DestroyRef): () => void {
    if (page?.destroyed) return () => undefined;
    const task = {};
    void this.add(task, address);
    const stopWatching = page?.onDestroy(() => void this.remove(task));
    return () => {
      if (!page?.destroyed) stopWatching?.();
      void this.remove(task);
    };
  }

  private async add(task: object, address?: string): Promise<void> {
    if (this.tasks.has(task)) return;
    this.tasks.set(task, address);
    await this.announce(LoadingType.General);
  }

  private async remove(task: object): Promise<void> {
    if (this.tasks.delete(task)) await this.announce(LoadingType.General);
  }

  private async announce(type: LoadingType): Promise<void> {
    this.onlyReads.set(this.isLoaderUp() && !this.coversAll);
    if (this.isLoading) this.besideBar.set(this.onlyReads());
    await delay(SETTLING_TIME);
    this.tell(type);
  }

  private tell(type: LoadingType): void {
    const extras = type === LoadingType.Call ? this.callPanel : undefined;
    const loading = type === LoadingType.Call ? !!extras : this.isLoaderUp();
    this.events.next({ loading, extras, type });
  }

  private isLoaderUp(): boolean {
    const { url } = this.router;
    return [...this.tasks.values()].some((address) => address === undefined || address === url);
  }
}
