import { ReloadSchedule } from './reload-schedule';

/** A page whose requests the test answers. */
class FakePage {
  /** One for each reload so far: it resolves with whether that one's units are shown. */
  readonly answers: ((isShown: boolean) => void)[] = [];
  onScreen = true;
  notified: boolean | undefined = true;
  readonly schedule = new ReloadSchedule({
    reload: () => new Promise((answer) => this.answers.push(answer)),
    isOnScreen: () => this.onScreen,
    isNotified: () => this.notified,
    pollPause: () => 45_000,
  });

  async answer(isShown: boolean): Promise<void> {
    this.answers.at(-1)!(isShown);
    await wait();
  }
  /** The page is covered or comes back. */
  move(onScreen: boolean): void {
    this.onScreen = onScreen;
    this.schedule.update();
  }
  connect(notified: boolean): void {
    this.notified = notified;
    if (notified) this.schedule.connected();
    else this.schedule.disconnected();
  }
}

const wait = (seconds = 0) => vi.advanceTimersByTimeAsync(seconds * 1000);

describe('ReloadSchedule', () => {
  let page: FakePage;
  const expectReloads = (count: number) => expect(page.answers).toHaveLength(count);
  /** Expects the next reload after exactly the given seconds. */
  async function expectReloadAfter(seconds: number): Promise<void> {
    const before = page.answers.length;
    await wait(seconds - 0.05);
    expectReloads(before);
    await wait(0.06);
    expectReloads(before + 1);
  }

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(Math, 'random').mockReturnValue(0.5);
    page = new FakePage();
  });
  afterEach(() => vi.useRealTimers());

  it('follows a burst of changes with one more reload', async () => {
    for (let change = 0; change < 5; change++) page.schedule.refresh();
    expectReloads(1);
    await page.answer(true);
    expectReloads(2);
    await page.answer(true);
    await wait(600);
    expectReloads(2);
  });

  it('tries a failed reload again, less and less often, until units are shown', async () => {
    page.schedule.refresh();
    for (const pause of [5, 10, 20, 40, 45, 45]) {
      await page.answer(false);
      page.schedule.refresh(); // no reason to ask sooner
      await expectReloadAfter(pause);
    }
    await page.answer(true);
    await wait(600);
    expectReloads(7);
    page.schedule.refresh();
    await page.answer(false);
    await expectReloadAfter(5);
  });

  it('makes up for a request of the user that has failed', async () => {
    await page.schedule.during(Promise.resolve(false));
    await expectReloadAfter(5);
    await page.answer(true);
    await expect(page.schedule.during(Promise.reject(new Error('no reply')))).rejects.toThrow();
    await expectReloadAfter(5);
  });

  it("waits for the user's newest request alone", async () => {
    const hanging = new Promise<boolean>(() => undefined);
    let answer: (isShown: boolean) => void = () => undefined;
    void page.schedule.during(hanging);
    void page.schedule.during(new Promise<boolean>((resolve) => (answer = resolve)));
    page.schedule.refresh();
    await wait(60);
    expectReloads(0);
    answer(true);
    await wait();
    expectReloads(1);
  });

  it('repeats a reload that a request of the user has replaced', async () => {
    page.schedule.refresh();
    await page.schedule.during(Promise.resolve(true));
    await wait();
    expectReloads(2);
  });

  it('lets a hanging reload delay the next for 10 seconds, then for 20 and 30', async () => {
    page.schedule.refresh();
    for (const patience of [10, 20, 30, 30]) {
      page.schedule.refresh();
      await expectReloadAfter(patience);
    }
    await page.answer(true);
    page.schedule.refresh();
    page.schedule.refresh();
    await expectReloadAfter(10);
  });

  it('polls while it is not notified of changes, and catches up when it is again', async () => {
    page.notified = false;
    await page.schedule.during(Promise.resolve(true));
    await expectReloadAfter(45);
    page.connect(true); // the poll under way may hang
    expectReloads(2);
    await page.answer(true);
    await wait(600);
    expectReloads(2);
    page.connect(false);
    await expectReloadAfter(33.75);
    await page.answer(true);
    await expectReloadAfter(45);
  });

  it.each([
    ['a change', () => page.schedule.refresh()],
    ['a lost connection', () => page.connect(false)],
    ['a new connection', () => page.connect(true)],
  ])('while covered only notes %s, and reloads once when it is shown again', async (_, happen) => {
    await page.schedule.during(Promise.resolve(true));
    page.move(false);
    await wait(600);
    happen();
    happen();
    await wait(600);
    expectReloads(0);
    page.move(true);
    await page.answer(true);
    expectReloads(1);
  });

  it('on return reloads at once what had failed', async () => {
    page.schedule.refresh();
    await page.answer(false);
    page.move(false);
    page.move(true);
    expectReloads(2);
  });

  it('on return makes up for a connection that was lost while the phone slept', async () => {
    await page.schedule.during(Promise.resolve(true));
    page.move(false);
    page.onScreen = true;
    page.connect(false);
    expectReloads(1);
  });

  it('on return waits until it is known whether there is a connection', async () => {
    await page.schedule.during(Promise.resolve(true));
    page.move(false);
    page.notified = undefined;
    page.schedule.disconnected();
    page.move(true);
    await wait(5);
    expectReloads(0);
    page.connect(false);
    await page.answer(true);
    expectReloads(1);
  });
});
