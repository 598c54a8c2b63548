import { InjectionToken } from '@angular/core';
import type { Socket } from 'socket.io-client';
import { environment } from '#core/environment/environment';

/** The most milliseconds that a connection may take to open. */
const TIME_LIMIT = 10_000;

/** Makes one attempt to connect to the unit socket; the client's code is loaded for it. */
export const SOCKET_MAKER = new InjectionToken<() => Promise<Socket>>('unit socket', {
  factory: () => makeSocket,
});

async function makeSocket(): Promise<Socket> {
  const { io } = await import('socket.io-client');
  return io(environment.SOCKET_ENDPOINT, {
    transports: ['websocket'],
    auth: { token: environment.SOCKET_KEY },
    timeout: TIME_LIMIT,
    // `SocketService` tries again: the client itself gives up when the server refuses or closes a connection.
    reconnection: false,
    forceNew: true,
  });
}
