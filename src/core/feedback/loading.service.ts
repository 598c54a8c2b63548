import { type DestroyRef, Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import { LoadingType } from '#core/constants/loading-type';
import { delay } from '#core/functions/promises';
import type { LoadingEvent, LoadingExtras } from '#core/models/loading-event';

/** A loader that goes within this time never shows, and one that comes back stays. */
const SETTLING_TIME = 50;

/** The one holder that `showLoading` and `hideLoading` stand for. */
const BY_HAND = {};

/** Shows and hides the loader and the call panel, which the shell draws. The loader stays while anybody holds it. */
@Injectable({ providedIn: 'root' })
export class LoadingService {
  private readonly holders = new Set<object>();
  private callPanel?: LoadingExtras;
  private readonly events = new Subject<LoadingEvent>();

  /** Tells how the loader and the call panel stand after each change. */
  readonly loadingSubscription = this.events.asObservable();

  /** The loader or the call panel is up. */
  get isLoading(): boolean {
    return this.holders.size > 0 || !!this.callPanel;
  }

  /** Shows the loader until the returned function is called, or the given page has gone. */
  hold(page?: DestroyRef): () => void {
    if (page?.destroyed) return () => undefined;
    const holder = {};
    void this.add(holder);
    const stopWatching = page?.onDestroy(() => void this.remove(holder));
    return () => {
      if (!page?.destroyed) stopWatching?.();
      void this.remove(holder);
    };
  }

  /** Shows the loader until a task has ended, or the given page has gone. */
  during<T>(task: Promise<T>, page?: DestroyRef): Promise<T> {
    return task.finally(this.hold(page));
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

  private async add(holder: object): Promise<void> {
    const wasShown = this.holders.size > 0;
    this.holders.add(holder);
    if (!wasShown) await this.announce(LoadingType.General);
  }

  private async remove(holder: object): Promise<void> {
    if (this.holders.delete(holder) && !this.holders.size) await this.announce(LoadingType.General);
  }

  private async announce(type: LoadingType): Promise<void> {
    await delay(SETTLING_TIME);
    const extras = type === LoadingType.Call ? this.callPanel : undefined;
    const loading = type === LoadingType.Call ? !!extras : this.holders.size > 0;
    this.events.next({ loading, extras, type });
  }
}
