import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { UnitStatus } from '#core/constants/unit-codes';
import { HttpService } from '#core/http/http.service';
import { SOCKET_MAKER } from '#core/socket/socket-maker';
import { GlobalService } from '#core/state/global.service';
import { liveUnits } from './live-units';
import { UnitService } from './unit.service';

@Component({ selector: 'app-live', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class LivePage {
  /** One for each reload so far: it ends that reload. */
  readonly reloads: (() => void)[] = [];
  readonly live = liveUnits(() => new Promise<void>((end) => this.reloads.push(end)), {
    pollSeconds: () => 45,
  });
}

async function openPage() {
  const listeners: Record<string, () => void> = {};
  const socket = {
    on: (event: string, listener: () => void) => (listeners[event] = listener),
    emit: vi.fn(),
    connect: vi.fn(),
    disconnect: vi.fn(),
    active: true,
  };
  TestBed.overrideProvider(SOCKET_MAKER, { useValue: () => Promise.resolve(socket) });
  vi.spyOn(TestBed.inject(GlobalService), 'isSocketApplicable').mockReturnValue(true);
  const fixture = TestBed.createComponent(LivePage);
  const { live, reloads } = fixture.componentInstance;
  vi.useFakeTimers();
  live.follow('p1');
  const wait = (seconds = 0) => vi.advanceTimersByTimeAsync(seconds * 1000);
  await wait();
  return {
    fixture,
    live,
    reloads,
    socket,
    wait,
    receive: (...events: string[]) => events.forEach((event) => listeners[event]?.()),
    /** Ends the reload that is under way. */
    answer: () => (reloads.at(-1)?.(), wait()),
  };
}

describe('liveUnits', () => {
  afterEach(() => vi.useRealTimers());

  it('follows a burst of updates with one more reload', async () => {
    const { reloads, receive, answer } = await openPage();
    receive('connect', 'UnitUpdate', 'UnitUpdate', 'UnitUpdate');
    expect(reloads).toHaveLength(1);
    await answer();
    await answer();
    expect(reloads).toHaveLength(2);
  });

  it("lets a page's own request end first, even badly", async () => {
    const { live, reloads, receive } = await openPage();
    const own = live.during(Promise.reject(new Error('no reply')));
    receive('UnitUpdate');
    expect(reloads).toHaveLength(0);
    await expect(own).rejects.toThrow();
    expect(reloads).toHaveLength(1);
  });

  it('polls whenever there is no connection, and catches up when one comes', async () => {
    const { live, reloads, socket, receive, answer, wait } = await openPage();
    live.startPolling();
    await wait(45).then(answer);
    expect(reloads).toHaveLength(1);

    receive('connect');
    await answer().then(() => wait(90));
    expect(reloads).toHaveLength(2);

    receive('disconnect');
    await wait(45).then(answer);
    socket.emit.mockClear();
    receive('connect');
    await wait();
    expect(reloads).toHaveLength(4);
    expect(socket.emit).toHaveBeenCalledWith('join', 'p1');
  });

  it('catches up after an outage without waiting for a reload that hangs', async () => {
    const { reloads, receive } = await openPage();
    receive('connect', 'UnitUpdate', 'disconnect', 'connect');
    expect(reloads).toHaveLength(2);
  });

  it('catches up on a page that was opened during an outage', async () => {
    const { receive } = await openPage();
    receive('connect', 'disconnect');
    const { live, reloads } = TestBed.createComponent(LivePage).componentInstance;
    live.follow('p1');
    live.refresh();
    receive('connect');
    expect(reloads).toHaveLength(2);
  });

  it('catches up with what changed before its first connection', async () => {
    const { live, reloads, receive, answer } = await openPage();
    live.refresh();
    receive('connect');
    expect(reloads).toHaveLength(1);
    await answer();
    expect(reloads).toHaveLength(2);
  });

  it('reloads for a status that the user has changed, unless the socket tells of it', async () => {
    const { reloads, receive } = await openPage();
    const units = TestBed.inject(UnitService);
    vi.spyOn(TestBed.inject(HttpService), 'postRequestPromise').mockResolvedValue({ Code: '0' });
    await units.updateUnitStatus({ UnitId: 'u1', StatusId: UnitStatus.ON_HOLD });
    expect(reloads).toHaveLength(1);
    receive('connect');
    await units.updateUnitStatus({ UnitId: 'u1', StatusId: UnitStatus.AVAILABLE });
    expect(reloads).toHaveLength(1);
  });

  it('ends with its page', async () => {
    const { fixture, reloads, socket, receive, answer, wait } = await openPage();
    receive('disconnect', 'UnitUpdate', 'UnitUpdate');
    fixture.destroy();
    await answer().then(() => wait(90));
    expect(reloads).toHaveLength(1);
    expect(socket.disconnect).toHaveBeenCalled();
  });
});
