import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AuthService } from '#core/account/auth.service';
import { positionOf } from '#core/navigation/history-position';
import type { FileViewerState } from '#core/navigation/links';

/**
 * Remembers what the viewer has shown at each position in the history. The browser's Forward opens the page without its
 * files, since the addresses of documents contain the sign-in token and stay out of the history.
 */
@Injectable({ providedIn: 'root' })
export class ShownBefore {
  private readonly location = inject(Location);
  private readonly states = new Map<number | undefined, FileViewerState>();

  constructor() {
    inject(AuthService)
      .isLoginOrLogout()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.states.clear());
  }

  /** Notes what the page was opened with. Without that, returns what it showed when the user was here before. */
  recall(opened: FileViewerState | undefined): FileViewerState | undefined {
    const place = positionOf(this.location.getState());
    if (opened) this.states.set(place, opened);
    return this.states.get(place);
  }
}
