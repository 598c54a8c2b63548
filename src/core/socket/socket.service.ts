import { inject, Injectable, signal } from '@angular/core';
import { finalize, type Observable, Subject } from 'rxjs';
import type { Socket } from 'socket.io-client';
import type { Id } from '#core/models/id';
import { SocketEvent } from './socket-event';
import { SOCKET_MAKER } from './socket-maker';

/** Tells the open pages when a unit of their project changed. All share one connection. */
@Injectable({ providedIn: 'root' })
export class SocketService {
  private readonly makeSocket = inject(SOCKET_MAKER);
  private socket?: Promise<Socket>;
  /** Somebody said `disconnect` while others still listened. */
  private closing = false;
  private lost = false;
  private readonly connected = signal(false);
  private readonly updates = new Subject<unknown>();
  private readonly connections = new Subject<boolean>();

  /** Opens the connection when there is none, and joins the room of a project. */
  connect(room?: Id): void {
    this.closing = false;
    const opening = (this.socket ??= this.open());
    opening.then(
      (socket) => {
        // After the server has closed or refused it, the client doesn't try again by itself.
        if (!socket.active && this.socket === opening) socket.connect();
        // While the connection is being made, the message waits for it.
        if (room !== undefined) socket.emit('join', room);
      },
      () => this.forget(opening),
    );
  }

  /** Closes the connection, once no open page listens any more. */
  disconnect(): void {
    this.closing = true;
    this.closeWhenUnused();
  }

  /** Whether updates arrive at the moment. */
  socketConnected(): boolean {
    return this.connected();
  }

  /** Whether the connection was there and is gone, as opposed to still being made. */
  isLost(): boolean {
    return this.lost;
  }

  /** A unit changed in one of the joined rooms. */
  onSocketDataEvent(): Observable<unknown> {
    return this.updates.pipe(finalize(() => this.closeWhenUnused()));
  }

  /** True at each connection, false at each loss. */
  onSocketConnectionEvent(): Observable<boolean> {
    return this.connections.pipe(finalize(() => this.closeWhenUnused()));
  }

  private async open(): Promise<Socket> {
    this.lost = false;
    const socket = await this.makeSocket();
    socket.on(SocketEvent.CONNECT, () => this.tell(true));
    socket.on(SocketEvent.DISCONNECT, () => this.tell(false));
    socket.on(SocketEvent.UNIT_UPDATE, (update: unknown) => this.updates.next(update));
    return socket;
  }

  private closeWhenUnused(): void {
    if (!this.closing || this.updates.observed || this.connections.observed) return;
    this.closing = false;
    this.socket?.then(
      (socket) => socket.disconnect(),
      () => undefined,
    );
    this.socket = undefined;
  }

  /** The client's code could not be loaded: the next `connect` tries again. */
  private forget(opening: Promise<Socket>): void {
    if (this.socket !== opening) return;
    this.socket = undefined;
    this.tell(false);
  }

  private tell(connected: boolean): void {
    this.lost = !connected;
    this.connected.set(connected);
    this.connections.next(connected);
  }
}
