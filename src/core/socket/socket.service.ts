import { inject, Injectable, signal } from '@angular/core';
import { finalize, type Observable, Subject } from 'rxjs';
import type { Socket } from 'socket.io-client';
import { GrowingPauses } from '#core/functions/growing-pauses';
import type { Id } from '#core/models/id';
import { AppLife } from '#core/platform/app-life';
import { Network } from '#core/platform/network';
import { SocketEvent } from './socket-event';
import { SOCKET_MAKER } from './socket-maker';

type Timer = ReturnType<typeof setTimeout>;

const MINUTE = 60_000;
/** How long pages wait for a connection, in milliseconds, before they go on without one. */
const PATIENCE = 2_000;

/**
 * Tells the open pages when a unit of their project changed. All share one connection. While a page listens and the app
 * is in front, a connection that fails is tried again.
 */
@Injectable({ providedIn: 'root' })
export class SocketService {
  private readonly makeSocket = inject(SOCKET_MAKER);
  private readonly appLife = inject(AppLife);
  /** The connection, or the attempt to make one. */
  private socket?: Promise<Socket>;
  /** From `connect` until the last page has left. */
  private isWanted = false;
  /** Somebody said `disconnect` while others still listened. */
  private closing = false;
  /** The projects that the pages listen to; each new connection joins them. */
  private readonly rooms = new Set<Id>();
  /** Undefined while there is no connection yet, but one is likely. */
  private readonly connected = signal<boolean | undefined>(undefined);
  private connectedAt = 0;
  private readonly pauses = new GrowingPauses(1000, () => MINUTE);
  private nextAttempt?: Timer;
  private leftAt = 0;
  private closingInBackground?: Timer;
  private readonly updates = new Subject<unknown>();
  private readonly connections = new Subject<boolean>();

  constructor() {
    this.appLife.changes.subscribe((inFront) => (inFront ? this.resume() : this.rest()));
    inject(Network).changes.subscribe((online) => {
      if (!online || this.connected()) return;
      this.close();
      this.open();
    });
  }

  /** Opens the connection when there is none, and joins the room of a project. */
  connect(room?: Id): void {
    this.closing = false;
    this.isWanted = true;
    if (room !== undefined) {
      this.rooms.add(room);
      if (this.connected()) void this.socket?.then((socket) => socket.emit('join', room));
    }
    this.open();
  }

  /** Closes the connection, once no open page listens any more. */
  disconnect(): void {
    this.closing = true;
    this.closeWhenUnused();
  }

  /** Whether updates arrive at the moment. */
  socketConnected(): boolean {
    return !!this.connected();
  }

  /** Whether a first attempt has just begun, which will most likely succeed soon. */
  isOpening(): boolean {
    return this.isWanted && this.connected() === undefined;
  }

  /** A unit changed in one of the joined rooms. */
  onSocketDataEvent(): Observable<unknown> {
    return this.updates.pipe(finalize(() => this.closeWhenUnused()));
  }

  /** True at each connection, false at each loss and when none is likely soon. */
  onSocketConnectionEvent(): Observable<boolean> {
    return this.connections.pipe(finalize(() => this.closeWhenUnused()));
  }

  private open(): void {
    if (this.socket || !this.isWanted || !this.appLife.inFront()) return;
    clearTimeout(this.nextAttempt);
    const attempt = (this.socket = this.makeSocket());
    const lose = () => {
      if (this.socket === attempt) this.tryLater();
    };
    setTimeout(() => {
      if (this.socket === attempt && this.isOpening()) this.tell(false);
    }, PATIENCE);
    attempt.then((socket) => {
      socket.on(SocketEvent.CONNECT, () => {
        for (const room of this.rooms) socket.emit('join', room);
        this.connectedAt = Date.now();
        this.tell(true);
      });
      socket.on(SocketEvent.CONNECT_ERROR, lose);
      socket.on(SocketEvent.DISCONNECT, lose);
      socket.on(SocketEvent.UNIT_UPDATE, (update: unknown) => this.updates.next(update));
    }, lose);
  }

  private tryLater(): void {
    // A server that accepts connections only to close them is tried less and less often, too.
    if (this.connected() && Date.now() - this.connectedAt > MINUTE) this.pauses.reset();
    this.drop();
    this.nextAttempt = setTimeout(() => this.open(), this.pauses.next());
    this.tell(false);
  }

  /** The app goes to the background, where a connection stays for a minute. */
  private rest(): void {
    this.leftAt = Date.now();
    this.closingInBackground = setTimeout(() => this.close(), MINUTE);
  }

  private resume(): void {
    clearTimeout(this.closingInBackground);
    // A phone that sleeps runs no timers.
    if (Date.now() - this.leftAt > MINUTE) this.close();
    this.open();
  }

  private closeWhenUnused(): void {
    if (!this.closing || this.updates.observed || this.connections.observed) return;
    this.closing = false;
    this.isWanted = false;
    this.rooms.clear();
    this.close();
  }

  private close(): void {
    this.drop();
    this.pauses.reset();
    // After a failed attempt, pages don't wait for the next.
    if (this.connected()) this.tell(undefined);
  }

  private drop(): void {
    clearTimeout(this.nextAttempt);
    const dropped = this.socket;
    this.socket = undefined;
    dropped?.then(
      (socket) => socket.disconnect(),
      () => undefined,
    );
  }

  private tell(connected: boolean | undefined): void {
    if (connected === this.connected()) return;
    this.connected.set(connected);
    this.connections.next(!!connected);
  }
}
