import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { merge, type Observable } from 'rxjs';
import { CommunicationService } from '../../../../core/events/communication.service';
import type { Id } from '../../../../core/models/id';
import { SocketService } from '../../../../core/socket/socket.service';
import { GlobalService } from '../../../../core/state/global.service';

/** Tells when units may have changed: by a booking on this device, or by anybody's. */
@Injectable()
export class UnitNews {
  private readonly socket = inject(SocketService);
  private readonly events = inject(CommunicationService);
  private readonly isLive = inject(GlobalService).isSocketApplicable();
  private readonly page = inject(DestroyRef);

  /** Runs at each change in a project for as long as its page is open. */
  follow(projectId: Id, act: () => void): void {
    const changes: Observable<unknown>[] = [this.events.onBookingChanged()];
    if (this.isLive) {
      this.socket.connect(projectId);
      changes.push(this.socket.onSocketDataEvent());
      this.joinAgain(projectId, act);
      this.page.onDestroy(() => this.socket.disconnect());
    }
    merge(...changes)
      .pipe(takeUntilDestroyed(this.page))
      .subscribe(act);
  }

  /** A new connection has forgotten the project, and what happened meanwhile was told to nobody. */
  private joinAgain(projectId: Id, act: () => void): void {
    let wasLost = false;
    this.socket
      .onSocketConnectionEvent()
      .pipe(takeUntilDestroyed(this.page))
      .subscribe((connected) => {
        if (connected && wasLost) {
          this.socket.connect(projectId);
          act();
        }
        wasLost = !connected;
      });
  }
}
