import type { CDPSession, Page } from '@playwright/test';
import type { Screen } from './screen-tree';
import { sweep } from './sweep';
import { Tour } from './tour';

/** What leaks grows with each opening, so a few show it. `OPENINGS=100` takes the long way. */
const OPENINGS = Number(process.env['OPENINGS'] ?? 3);

declare global {
  /** Put there by `keepCount`. */
  var stillAlive: () => { timers: number; canvases: number };
}

/** Runs in the page, before the app. A chart that isn't destroyed keeps its canvas alive. */
function keepCount(): void {
  const timers = new Set<unknown>();
  const { setTimeout, setInterval, clearTimeout } = window;
  const canvases: WeakRef<object>[] = [];
  const seen = new WeakSet<object>();
  const clear = (id?: number) => void (timers.delete(id), clearTimeout(id));
  Object.assign(window, {
    setTimeout: (task: (...values: unknown[]) => void, time = 0, ...values: unknown[]) => {
      const id = setTimeout(() => (timers.delete(id), task(...values)), time);
      // Shorter ones end by themselves before anybody would notice.
      if (time > 5000) timers.add(id);
      return id;
    },
    setInterval: (task: () => void, time?: number, ...values: unknown[]) => {
      const id = setInterval(task, time, ...values);
      timers.add(id);
      return id;
    },
    clearTimeout: clear,
    clearInterval: clear,
    stillAlive: () => ({
      timers: timers.size,
      canvases: canvases.filter((one) => one.deref()).length,
    }),
  });
  HTMLCanvasElement.prototype.getContext = new Proxy(HTMLCanvasElement.prototype.getContext, {
    apply: (getContext, canvas: object, values) => {
      if (!seen.has(canvas)) canvases.push(new WeakRef(canvas));
      seen.add(canvas);
      return Reflect.apply(getContext, canvas, values) as unknown;
    },
  });
}

/** What survives a garbage collection. */
async function count(page: Page, browser: CDPSession): Promise<Record<string, number>> {
  await browser.send('HeapProfiler.collectGarbage');
  const { jsEventListeners, nodes } = await browser.send('Memory.getDOMCounters');
  return { listeners: jsEventListeners, nodes, ...(await page.evaluate(() => stillAlive())) };
}

async function openAgainAndAgain(tour: Tour, screen: Screen, browser: CDPSession): Promise<void> {
  const openAndLeave = async (times: number) => {
    for (let time = 0; time < times; time++) {
      await tour.goTo(screen);
      await tour.goTo(screen.parent);
    }
    return count(tour.page, browser);
  };
  // The first opening loads code and fills caches.
  let before = await openAndLeave(1);
  let growing = Object.keys(before);
  let growth: string[] = [];
  // The browser keeps a page alive now and then, such as the one last touched. A leak shows in every round.
  for (let round = 0; round < 3 && growing.length; round++) {
    const after = await openAndLeave(OPENINGS);
    const each = (what: string) => ((after[what] ?? 0) - (before[what] ?? 0)) / OPENINGS;
    growing = growing.filter((what) => each(what) >= 0.5);
    growth = growing.map((what) => `each opening leaves ${Math.round(each(what))} ${what}`);
    before = after;
  }
  tour.note(...growth);
}

sweep('leaks', { where: ({ ignoresBack }) => !ignoresBack }, async (page, user, screens) => {
  await page.addInitScript(keepCount);
  const browser = await page.context().newCDPSession(page);
  await Tour.through(page, user, screens, (tour, screen) =>
    openAgainAndAgain(tour, screen, browser),
  );
});
