import type { Route } from '@playwright/test';
import { linesMissingIn } from './lines';
import { changed } from './network';
import type { Screen } from './screen-tree';
import { sweep } from './sweep';
import { Tour } from './tour';
import { openInTrouble } from './troubles';

/** Without one of these lists a reply tells of a failure, or that nothing has changed. */
const NEEDED = new Set([
  'AgentTaskDetail',
  'All',
  'LeadFunnelDrillDown',
  'ListInventoryStatusByBlockCharts',
  'ListInventoryStatusByTypeCharts',
  'ListInventoryStatusCharts',
  'PipelineInfo',
  'Sections',
  'TaskLists',
]);

/** The page of a unit asks for it again once its socket is connected. That may be while a tab opens. */
const LIVE = /\/getunitdetails$/;

/** How a reply may say that a list is empty; undefined leaves it out. */
type Nothing = [] | null | undefined;

/** Empties the outermost lists, or those in the entries of so many levels of lists. */
function withoutEntries(value: unknown, nothing: Nothing, levels: number, name = ''): unknown {
  if (Array.isArray(value)) {
    if (levels) return value.map((one) => withoutEntries(one, nothing, levels - 1));
    return NEEDED.has(name) ? [] : nothing;
  }
  if (!value || typeof value !== 'object') return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, one]) => [key, withoutEntries(one, nothing, levels, key)]),
  );
}

/** Sort orders come with the sign-in and are kept, so this lasts for a whole tour. What fails then logs an error. */
const withoutSortOrders = changed(
  (reply) =>
    JSON.parse(JSON.stringify(reply), (name, value: unknown) =>
      name === 'SortOptions' ? withoutEntries(value, null, 0) : value,
    ) as unknown,
);

/** Compares what a screen shows with empty lists, and without them. */
async function missLists(tour: Tour, screen: Screen, levels: number): Promise<void> {
  const textWith = (nothing: Nothing) => {
    const emptied = changed((reply) => withoutEntries(reply, nothing, levels));
    const isSpared = (route: Route) => screen.part && LIVE.test(route.request().url());
    return openInTrouble(tour, screen, (route) =>
      isSpared(route) ? route.fallback() : emptied(route),
    );
  };
  await tour.restart();
  // The app keeps an empty list, but asks again for one that was missing.
  const texts = { null: await textWith(null), missing: await textWith(undefined) };
  const empty = await textWith([]);
  for (const [how, text] of Object.entries(texts)) {
    const [gone, come] = [linesMissingIn(text, empty), linesMissingIn(empty, text)];
    if (gone.length || come.length)
      tour.note(`${how} lists show ${JSON.stringify(come)} in place of ${JSON.stringify(gone)}`);
  }
}

for (const [title, levels] of Object.entries({ 'no lists': 0, 'no inner lists': 1 }))
  sweep(
    title,
    { bothLayouts: true, where: ({ ignoresBack }) => !ignoresBack },
    async (page, user, screens) => {
      await page.route(/\/(AppSettingsLocale|SyncSettings)$/, withoutSortOrders);
      await Tour.through(page, user, screens, (tour, screen) => missLists(tour, screen, levels));
    },
  );
