import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { UnitStatus } from '#core/constants/unit-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { HttpService } from '#core/http/http.service';
import { SOCKET_MAKER } from '#core/socket/socket-maker';
import { GlobalService } from '#core/state/global.service';
import { liveUnits } from './live-units';
import { UnitService } from './unit.service';

@Component({
  selector: 'app-live-part',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class LivePartComponent {
  /** One for each reload so far: it answers that reload. */
  readonly reloads: ((isShown: boolean) => void)[] = [];
  readonly live = liveUnits(() => new Promise((answer) => this.reloads.push(answer)));
}

@Component({
  selector: 'app-live',
  imports: [LivePartComponent],
  template: '<app-live-part />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class LivePage {}

async function openPage() {
  vi.useFakeTimers();
  const listeners: Record<string, () => void> = {};
  const socket = {
    on: (event: string, listener: () => void) => (listeners[event] = listener),
    emit: vi.fn(),
    disconnect: vi.fn(),
  };
  TestBed.overrideProvider(SOCKET_MAKER, { useValue: () => Promise.resolve(socket) });
  vi.spyOn(TestBed.inject(GlobalService), 'isSocketApplicable').mockReturnValue(true);
  const fixture = TestBed.createComponent(LivePage);
  const part = fixture.debugElement.children[0]!.componentInstance as LivePartComponent;
  part.live.follow('p1');
  const wait = (seconds = 0) => vi.advanceTimersByTimeAsync(seconds * 1000);
  await wait();
  return {
    ...part,
    fixture,
    socket,
    wait,
    receive: (...events: string[]) => events.forEach((event) => listeners[event]?.()),
    tellPage: (event: string) =>
      (fixture.nativeElement as HTMLElement).dispatchEvent(new Event(event)),
    answer: (isShown = true) => (part.reloads.at(-1)?.(isShown), wait()),
  };
}

describe('liveUnits', () => {
  afterEach(() => vi.useRealTimers());

  it('joins its project, and catches up with what changed before that', async () => {
    const { live, reloads, socket, receive } = await openPage();
    await live.during(Promise.resolve(true));
    receive('connect');
    expect(socket.emit).toHaveBeenCalledWith('join', 'p1');
    expect(reloads).toHaveLength(1);
  });

  it('reloads for a status that the user has changed, unless the socket announces it', async () => {
    const { reloads, receive } = await openPage();
    receive('connect_error');
    const units = TestBed.inject(UnitService);
    vi.spyOn(TestBed.inject(HttpService), 'postRequestPromise').mockResolvedValue({ Code: '0' });
    await units.updateUnitStatus({ UnitId: 'u1', StatusId: UnitStatus.ON_HOLD });
    expect(reloads).toHaveLength(1);
    receive('connect');
    const before = reloads.length;
    await units.updateUnitStatus({ UnitId: 'u1', StatusId: UnitStatus.AVAILABLE });
    expect(reloads).toHaveLength(before);
  });

  it('learns from its page that it is covered, and ends with it', async () => {
    const { fixture, reloads, socket, receive, tellPage, answer, wait } = await openPage();
    receive('connect');
    tellPage('ionViewWillLeave');
    receive('UnitUpdate', 'UnitUpdate');
    expect(reloads).toHaveLength(0);
    tellPage('ionViewWillEnter');
    await answer();
    expect(reloads).toHaveLength(1);

    receive('UnitUpdate', 'UnitUpdate');
    fixture.destroy();
    await answer(false).then(() => wait(600));
    expect(reloads).toHaveLength(2);
    expect(socket.disconnect).toHaveBeenCalled();
  });

  it('reports a failure once, until units are shown again or the user asks for them', async () => {
    const { live, receive, tellPage, answer, wait } = await openPage();
    const showError = vi.spyOn(TestBed.inject(NotificationService), 'showError');
    showError.mockResolvedValue();
    receive('connect', 'UnitUpdate');
    const fail = async () => {
      live.tellOnce('No units.');
      await answer(false).then(() => wait(60));
    };
    await fail().then(fail);
    expect(showError).toHaveBeenCalledTimes(1);

    await answer();
    receive('UnitUpdate');
    await fail();
    expect(showError).toHaveBeenCalledTimes(2);
    await live.during(Promise.resolve(false));
    await fail();
    expect(showError).toHaveBeenCalledTimes(3);

    await answer();
    receive('UnitUpdate');
    tellPage('ionViewWillLeave');
    await fail();
    expect(showError).toHaveBeenCalledTimes(3);
    tellPage('ionViewWillEnter');
    await fail();
    expect(showError).toHaveBeenCalledTimes(4);
  });
});
