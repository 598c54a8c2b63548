import { DestroyRef, inject } from '@angular/core';
import { LoadingService } from '../../../core/feedback/loading.service';
import { NotificationService } from '../../../core/feedback/notification.service';

/** Loads of one list. Only the newest shows its outcome, so that a late reply never covers a later one. */
export class ListLoads {
  private readonly loader = inject(LoadingService);
  private readonly alerts = inject(NotificationService);
  private readonly page = inject(DestroyRef);
  private newest = 0;

  /** Hands on what a load brings, unless another one has begun meanwhile or the page has gone. */
  async run<T>(load: Promise<T>, show: (loaded: T) => void, withLoader = true): Promise<void> {
    const turn = ++this.newest;
    if (withLoader) void this.loader.showLoading();
    try {
      const loaded = await load;
      if (turn === this.newest && !this.page.destroyed) show(loaded);
    } finally {
      if (turn === this.newest) void this.loader.hideLoading();
    }
  }

  /** Drops what is still on its way, since the list begins anew. */
  cancel(): void {
    this.newest += 1;
  }

  /** What a request brings; nothing when it fails, which the user is told. */
  async orTell<T>(request: Promise<T>, failure: string): Promise<T | undefined> {
    try {
      return await request;
    } catch {
      if (!this.page.destroyed) void this.alerts.showError(failure);
      return undefined;
    }
  }
}
