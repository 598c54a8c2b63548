import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, filter, merge } from 'rxjs';
import { CommunicationService } from '#core/events/communication.service';
import type { Id } from '#core/models/id';
import { SocketService } from '#core/socket/socket.service';
import { GlobalService } from '#core/state/global.service';
import { whileShown } from '#shared/page/while-shown';
import { UnitService } from './unit.service';

export interface LiveUnitsOptions {
  /** Seconds between reloads while the socket is down, read when polling starts. Without it nothing polls. */
  pollSeconds?: () => number;
  /** The page deals with the bookings made on this device itself. */
  ignoreBookings?: boolean;
  /** A covered page only notes changes, and reloads when it is back. For a page or its `providers`. */
  pauseWhileCovered?: boolean;
}

/**
 * Keeps a page's units up to date: `reload` runs when a unit of the followed project may have changed. However many
 * changes come while its promise is pending, one more run follows. Call it in an injection context.
 */
export function liveUnits(
  reload: () => Promise<unknown>,
  options: LiveUnitsOptions = {},
): LiveUnits {
  return new LiveUnits(reload, options);
}

/** Listens for changes of units until its page goes. */
export class LiveUnits {
  private readonly socket = inject(SocketService);
  private readonly events = inject(CommunicationService);
  private readonly globals = inject(GlobalService);
  private readonly units = inject(UnitService);
  private readonly page = inject(DestroyRef);
  /** The page has sent a request, whose reply may be out of date by the time of the first connection. */
  private hasAsked = false;
  private ownRequests = 0;
  /** The reload that the next one waits for. */
  private reloading?: Promise<unknown>;
  private isStale = false;
  private isPaused = false;
  private poll?: ReturnType<typeof setInterval>;

  constructor(
    private readonly reload: () => Promise<unknown>,
    private readonly options: LiveUnitsOptions,
  ) {
    this.page.onDestroy(() => this.stopPolling());
    if (options.pauseWhileCovered) whileShown(() => this.resume());
  }

  /** Starts to listen for the changes in a project. Call it once. */
  follow(projectId: Id): void {
    if (this.page.destroyed) return;
    merge(
      this.options.ignoreBookings ? EMPTY : this.events.onBookingChanged(),
      // While there is a connection, the service tells of these as of any other change.
      this.units.onStatusChanged().pipe(filter(() => !this.socket.socketConnected())),
    )
      .pipe(takeUntilDestroyed(this.page))
      .subscribe(() => this.refresh());
    if (this.globals.isSocketApplicable()) this.join(projectId);
  }

  /** Polls from now on, unless or until the socket is connected. A lost connection starts it by itself. */
  startPolling(): void {
    const { pollSeconds } = this.options;
    if (!pollSeconds || this.page.destroyed || this.socket.socketConnected()) return;
    this.poll ??= setInterval(() => this.refresh(), pollSeconds() * 1000);
  }

  /** Reloads now, or after the requests that are under way. */
  refresh(): void {
    this.isStale = true;
    this.catchUp();
  }

  /** Holds reloads back during a request of the page's own, so that they don't overtake it. */
  async during<T>(request: Promise<T>): Promise<T> {
    this.hasAsked = true;
    this.ownRequests += 1;
    try {
      return await request;
    } finally {
      this.ownRequests -= 1;
      this.catchUp();
    }
  }

  private catchUp(): void {
    const isBusy = this.ownRequests || this.reloading;
    if (!this.isStale || isBusy || this.isPaused || this.page.destroyed) return;
    this.isStale = false;
    this.hasAsked = true;
    const reloading = this.reload().finally(() => {
      if (this.reloading === reloading) this.reloading = undefined;
      this.catchUp();
    });
    this.reloading = reloading;
  }

  private resume(): () => void {
    this.isPaused = false;
    this.catchUp();
    return () => (this.isPaused = true);
  }

  private join(projectId: Id): void {
    this.socket.connect(projectId);
    let wasLost = this.socket.isLost();
    this.page.onDestroy(() => this.socket.disconnect());
    this.socket
      .onSocketDataEvent()
      .pipe(takeUntilDestroyed(this.page))
      .subscribe(() => this.refresh());
    this.socket
      .onSocketConnectionEvent()
      .pipe(takeUntilDestroyed(this.page))
      .subscribe((connected) => {
        if (!connected) {
          wasLost = true;
          return this.startPolling();
        }
        this.stopPolling();
        if (wasLost) {
          // The new connection has forgotten the project, and a reload sent during the outage may hang until its time limit.
          this.socket.connect(projectId);
          this.reloading = undefined;
          wasLost = false;
        }
        // What has changed since the last request was told to nobody.
        if (this.hasAsked) this.refresh();
      });
  }

  private stopPolling(): void {
    clearInterval(this.poll);
    this.poll = undefined;
  }
}
