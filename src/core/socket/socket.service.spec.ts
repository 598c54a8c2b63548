import { TestBed } from '@angular/core/testing';
import { SOCKET_MAKER } from './socket-maker';
import { SocketService } from './socket.service';

/** A connection that the test holds at its other end. */
class FakeSocket {
  readonly sent: unknown[][] = [];
  closed = false;
  active = true;
  private readonly listeners: Record<string, (data?: unknown) => void> = {};

  on(event: string, listener: (data?: unknown) => void): void {
    this.listeners[event] = listener;
  }
  emit(...message: unknown[]): void {
    this.sent.push(message);
  }
  connect(): void {
    this.active = true;
  }
  disconnect(): void {
    this.closed = true;
    this.receive('disconnect');
  }
  receive(event: string, data?: unknown): void {
    this.listeners[event]?.(data);
  }
}

describe('SocketService', () => {
  let sockets: FakeSocket[];
  let service: SocketService;

  beforeEach(() => {
    sockets = [];
    const maker = () => {
      sockets.push(new FakeSocket());
      return Promise.resolve(sockets.at(-1));
    };
    TestBed.configureTestingModule({ providers: [{ provide: SOCKET_MAKER, useValue: maker }] });
    service = TestBed.inject(SocketService);
  });

  const settled = () => new Promise((resolve) => setTimeout(resolve));

  it('shares one connection, also while it is still being made', async () => {
    service.connect('p1');
    service.connect('p2');
    service.connect();
    await settled();
    service.connect('p3');
    await settled();

    expect(sockets).toHaveLength(1);
    expect(sockets[0]?.sent).toEqual([
      ['join', 'p1'],
      ['join', 'p2'],
      ['join', 'p3'],
    ]);
  });

  it('stays open until the last page has left', async () => {
    const updates: unknown[] = [];
    const lower = service.onSocketDataEvent().subscribe((update) => updates.push(update));
    const upper = service.onSocketDataEvent().subscribe();
    service.connect('p1');
    await settled();

    service.disconnect();
    upper.unsubscribe();
    await settled();
    sockets[0]?.receive('UnitUpdate', 'A');
    expect(updates).toEqual(['A']);
    expect(sockets[0]?.closed).toBe(false);

    lower.unsubscribe();
    await settled();
    expect(sockets[0]?.closed).toBe(true);

    service.connect('p1');
    await settled();
    expect(sockets).toHaveLength(2);
  });

  it('opens a connection again that the server has closed', async () => {
    service.connect('p1');
    await settled();
    sockets[0]!.active = false;
    service.connect('p1');
    await settled();
    expect(sockets[0]?.active).toBe(true);
  });

  it('tells when the connection comes and goes', async () => {
    const states: boolean[] = [];
    service.onSocketConnectionEvent().subscribe((state) => states.push(state));
    service.connect();
    await settled();

    sockets[0]?.receive('connect');
    expect(service.socketConnected()).toBe(true);
    sockets[0]?.receive('disconnect', 'transport close');
    expect(service.socketConnected()).toBe(false);
    expect(states).toEqual([true, false]);
  });
});
