import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, merge } from 'rxjs';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import type { Id } from '#core/models/id';
import { AppLife } from '#core/platform/app-life';
import { SocketService } from '#core/socket/socket.service';
import { GlobalService } from '#core/state/global.service';
import { onCover } from '#shared/page/while-shown';
import { ReloadSchedule } from './reload-schedule';

export interface LiveUnitsOptions {
  /** Seconds between reloads while there is no connection, where the service has named them; else 45. */
  pollSeconds?: () => number | undefined;
}

/**
 * Keeps the units of a page, or of a part of it, up to date. `reload` runs when a unit of the followed project may have
 * changed; it resolves with whether the reply is shown, and runs again later when it isn't. A covered page or hidden app
 * only notes changes. Call it in an injection context.
 */
export function liveUnits(
  reload: () => Promise<boolean>,
  options: LiveUnitsOptions = {},
): LiveUnits {
  return new LiveUnits(reload, options);
}

/** Listens for changes of units until its page goes; `ReloadSchedule` decides when they lead to a reload. */
export class LiveUnits {
  private readonly socket = inject(SocketService);
  private readonly events = inject(CommunicationService);
  private readonly globals = inject(GlobalService);
  private readonly notifications = inject(NotificationService);
  private readonly appLife = inject(AppLife);
  private readonly page = inject(DestroyRef);
  private isCovered = false;
  /** Before `follow` there is nothing to reload. */
  private isFollowing = false;
  /** The last message shown, until a reload succeeds. */
  private told?: string;
  private hasTold = false;

  private readonly schedule = new ReloadSchedule({
    reload: () => this.reload(),
    isOnScreen: () => this.isOnScreen(),
    isNotified: () => (this.socket.isOpening() ? undefined : this.socket.socketConnected()),
    pollPause: () => (this.options.pollSeconds?.() || 45) * 1000,
  });

  constructor(
    private readonly runReload: () => Promise<boolean>,
    private readonly options: LiveUnitsOptions,
  ) {
    onCover((covered) => {
      this.isCovered = covered;
      this.updateSchedule();
    });
    this.appLife.changes.pipe(takeUntilDestroyed()).subscribe(() => this.updateSchedule());
  }

  /** Starts to listen for the changes in a project. Call it once. */
  follow(projectId: Id): void {
    if (this.page.destroyed) return;
    this.isFollowing = true;
    merge(
      this.events.onBookingChanged(),
      // With a connection, the service announces these like any other change.
      this.events.onUnitStatusChanged().pipe(filter(() => !this.socket.socketConnected())),
    )
      .pipe(takeUntilDestroyed(this.page))
      .subscribe(() => this.refresh());
    if (this.globals.isSocketApplicable()) this.join(projectId);
    this.updateSchedule();
  }

  /** Something may have changed: reloads as soon as the pending requests and the pause after a failure allow. */
  refresh(): void {
    if (this.isFollowing) this.schedule.refresh();
  }

  /**
   * Delays reloads while a request of the user's is pending, so that they don't overtake it, and returns that request.
   * If it resolves with false, a reload follows.
   */
  during<T>(request: Promise<T>): Promise<T> {
    this.told = undefined;
    return this.schedule.during(request);
  }

  /**
   * Shows why there are no units: once, until some are shown again or the user asks for them. Off screen it shows nothing,
   * since the page reloads on return.
   */
  tellOnce(
    message: string,
    show = (text: string): unknown => this.notifications.showError(text),
  ): void {
    this.hasTold = true;
    if (message === this.told || !this.isOnScreen()) return;
    this.told = message;
    show(message);
  }

  private isOnScreen(): boolean {
    return !this.isCovered && this.appLife.inFront();
  }

  private updateSchedule(): void {
    if (this.isFollowing) this.schedule.update();
  }

  private async reload(): Promise<boolean> {
    this.hasTold = false;
    const isShown = await this.runReload();
    if (isShown && !this.hasTold) this.told = undefined;
    return isShown;
  }

  private join(projectId: Id): void {
    this.socket.connect(projectId);
    this.page.onDestroy(() => this.socket.disconnect());
    this.socket
      .onSocketDataEvent()
      .pipe(takeUntilDestroyed(this.page))
      .subscribe(() => this.refresh());
    this.socket
      .onSocketConnectionEvent()
      .pipe(takeUntilDestroyed(this.page))
      .subscribe((connected) => {
        if (connected) this.schedule.connected();
        else this.schedule.disconnected();
      });
  }
}
