import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AppLife } from '#core/platform/app-life';
import { Network } from '#core/platform/network';
import { SOCKET_MAKER } from './socket-maker';
import { SocketService } from './socket.service';

/** A connection whose other end the test controls. */
class FakeSocket {
  readonly sent: unknown[][] = [];
  closed = false;
  private readonly listeners: Record<string, (data?: unknown) => void> = {};

  on(event: string, listener: (data?: unknown) => void): void {
    this.listeners[event] = listener;
  }
  emit(...message: unknown[]): void {
    this.sent.push(message);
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
  let states: boolean[];
  let inFront: boolean;
  let moves: Subject<boolean>;
  let network: Subject<boolean>;

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(Math, 'random').mockReturnValue(0.5);
    [sockets, states, inFront] = [[], [], true];
    [moves, network] = [new Subject(), new Subject()];
    const make = () => {
      sockets.push(new FakeSocket());
      return Promise.resolve(sockets.at(-1));
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: SOCKET_MAKER, useValue: make },
        { provide: AppLife, useValue: { changes: moves, inFront: () => inFront } },
        { provide: Network, useValue: { changes: network } },
      ],
    });
    service = TestBed.inject(SocketService);
  });
  afterEach(() => vi.useRealTimers());

  const wait = (seconds = 0) => vi.advanceTimersByTimeAsync(seconds * 1000);
  const receive = (event: string) => sockets.at(-1)!.receive(event);
  const move = (toFront: boolean) => moves.next((inFront = toFront));

  /** Opens a page that listens, and lets its connection open. */
  async function listen() {
    const page = service.onSocketConnectionEvent().subscribe((state) => states.push(state));
    service.connect('p1');
    await wait();
    receive('connect');
    return page;
  }

  it('shares one connection, and joins every project at each new one', async () => {
    service.connect('p1');
    service.connect('p2');
    service.connect();
    await wait();
    receive('connect');
    service.connect('p3');
    await wait();
    const joined = [
      ['join', 'p1'],
      ['join', 'p2'],
      ['join', 'p3'],
    ];
    expect(sockets.map(({ sent }) => sent)).toEqual([joined]);

    receive('disconnect');
    await wait(1);
    receive('connect');
    expect(sockets.map(({ sent }) => sent)).toEqual([joined, joined]);
  });

  it('stays open until the last page has left', async () => {
    const updates: unknown[] = [];
    const lower = service.onSocketDataEvent().subscribe((update) => updates.push(update));
    const upper = await listen();

    service.disconnect();
    upper.unsubscribe();
    sockets[0]?.receive('UnitUpdate', 'A');
    expect(updates).toEqual(['A']);

    lower.unsubscribe();
    await wait(120);
    expect(sockets).toMatchObject([{ closed: true }]);
    service.connect('p1');
    expect(sockets).toHaveLength(2);
  });

  it.each([
    ['refused', ['connect_error']],
    ['accepted only to be closed', ['connect', 'disconnect']],
  ])('tries again less and less often while it is %s, and a page listens', async (_, failure) => {
    const page = await listen();
    receive('disconnect');
    const pauses = [1, 2, 4, 8, 16, 32, 60, 60];
    for (const [failures, pause] of pauses.entries()) {
      await wait(pause - 0.01);
      expect(sockets).toHaveLength(failures + 1);
      await wait(0.01);
      expect(sockets).toHaveLength(failures + 2);
      failure.forEach(receive);
    }
    expect(states.slice(0, 2)).toEqual([true, false]);

    service.disconnect();
    page.unsubscribe();
    await wait(120);
    expect(sockets).toHaveLength(pauses.length + 1);
  });

  it('tries again at once when the network is back', async () => {
    await listen();
    for (const event of ['disconnect', 'connect_error', 'connect_error']) {
      receive(event);
      await wait(4);
    }
    receive('connect_error');
    const before = sockets.length;
    network.next(true);
    expect(sockets).toHaveLength(before + 1);
    await wait();
    receive('connect');
    network.next(true);
    expect(sockets).toHaveLength(before + 1);
  });

  it('keeps no page waiting for an attempt that hangs', async () => {
    service.onSocketConnectionEvent().subscribe((state) => states.push(state));
    service.connect('p1');
    await wait(2);
    expect(states).toEqual([false]);
    expect(service.isOpening()).toBe(false);
    receive('connect');
    await wait(2);
    expect(states).toEqual([false, true]);
    expect(sockets).toHaveLength(1);
  });

  it('closes after a minute in the background, and opens a new connection on return', async () => {
    await listen();
    move(false);
    await wait(59);
    move(true);
    await wait(120);
    expect(sockets).toHaveLength(1);

    move(false);
    await wait(61);
    expect(sockets).toMatchObject([{ closed: true }]);
    expect(service.socketConnected()).toBe(false);
    await wait(600);
    expect(sockets).toHaveLength(1);
    move(true);
    expect(service.isOpening()).toBe(true);
    await wait();
    receive('connect');
    expect(states).toEqual([true, false, true]);
  });

  it('treats a connection as lost when a phone was asleep and ran no timers', async () => {
    await listen();
    move(false);
    vi.setSystemTime(Date.now() + 3_600_000);
    move(true);
    expect(service.isOpening()).toBe(true);
    expect(sockets).toHaveLength(2);
  });
});
