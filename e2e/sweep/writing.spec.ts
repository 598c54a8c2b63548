import type { Page } from '@playwright/test';
import { keepStill } from '../fixture';
import { linesMissingIn, steadyLinesOf } from './lines';
import { changed } from './network';
import type { Screen } from './screen-tree';
import { sweep } from './sweep';
import { Tour } from './tour';

let replies = 0;

/** The same reply in another writing. Data without a code is an answer, too. */
function rewritten(reply: unknown): unknown {
  replies += 1;
  const { Code, ...data } = reply as { Code?: string };
  const hasRecords = Object.values(data).some((value) => value && typeof value === 'object');
  return inOtherWords(Code === '0' && hasRecords ? data : reply);
}

/** Numbers as texts and texts as numbers, empty texts as null, null as nothing, and a field that the app doesn't know. */
function inOtherWords(value: unknown): unknown {
  if (typeof value === 'number') return String(value);
  if (typeof value === 'string')
    return String(Number(value)) === value ? Number(value) : value || null;
  if (Array.isArray(value)) return value.length ? value.map(inOtherWords) : null;
  if (!value || typeof value !== 'object') return value;
  const fields = Object.entries(value).filter(([, one]) => one !== null);
  return Object.fromEntries([
    ...fields.map(([name, one]) => [name, inOtherWords(one)] as const),
    ['Revision', replies],
  ]);
}

/** Only the first page of each list: whether the next is needed at once depends on the time. */
const hideEnds = (page: Page) =>
  page.addInitScript(() => {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync('app-more-cards .zone { display: none; }');
    document.adoptedStyleSheets.push(sheet);
  });

async function textOf(tour: Tour, screen: Screen): Promise<string[]> {
  await tour.goTo(screen);
  return steadyLinesOf(tour.view(screen));
}

sweep('another writing', { bothLayouts: true }, async (page, user, screens, control) => {
  const usual = new Map<Screen, string[]>();
  await hideEnds(page);
  await Tour.through(page, user, screens, async (tour, screen) => {
    usual.set(screen, await textOf(tour, screen));
  });

  await control.reset();
  const other = await (await page.context().browser()!.newContext()).newPage();
  await other.addInitScript(keepStill);
  await hideEnds(other);
  // A sign-in needs its code.
  await other.context().route(/\/820\/api\/(?!authenticate)/, changed(rewritten));
  await Tour.through(other, user, screens, async (tour, screen) => {
    const now = await textOf(tour, screen);
    const before = usual.get(screen) ?? [];
    const [gone, come] = [linesMissingIn(now, before), linesMissingIn(before, now)];
    if (gone.length || come.length)
      tour.note(`shows ${JSON.stringify(come)} in place of ${JSON.stringify(gone)}`);
  });
  await other.context().close();
  // The app has handed some fields back as they came, which the demo organisation doesn't understand.
  await control.clearLog();
});
