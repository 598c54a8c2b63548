import { linesMissingIn, linesOf } from './lines';
import { endpointOf } from './network';
import type { Screen } from './screen-tree';
import { sweep } from './sweep';
import { Tour } from './tour';
import { EXPECTED_LOGS, NO_REPLIES } from './troubles';

/** What reads like an answer: a nought, or that there is nothing. */
const CLAIM = /(?<![\d.,:+#])0(?![\d.,:])|^no\b|\bnot( \w+)* (yet|available)\b/i;
/** What tells of a failure on the screen itself. */
const FAILURE = /^Reload$|error|could not be loaded/i;
/** The requests without which a screen is still right, so that it needs no message about them. */
const DISPENSABLE = /^(Sync|GetBookingSalesRep|GetMarketplaceFiltersV2|GetSuggestedTask)/;

/** A heading without its number, which may be left out. */
const withoutCount = (line: string) => line.replace(/ \(\d+\)$/, '');

/**
 * Opens a screen while an endpoint fails, and compares it with what it usually shows. Returns false if the endpoint
 * wasn't asked, since the app has kept an earlier reply.
 */
async function openWithout(
  tour: Tour,
  screen: Screen,
  endpoint: string,
  usual: readonly string[],
): Promise<boolean> {
  const { network, page } = tour;
  await tour.goTo(screen.parent);
  let wasAsked = false;
  network.troubleFor = (request) => {
    if (endpointOf(request) !== endpoint) return undefined;
    wasAsked = true;
    return NO_REPLIES['failed'];
  };
  await tour.enter(screen);
  const messages = await tour.alerts.or(page.locator('ion-toast')).count();
  await tour.dismissAlerts();
  network.troubleFor = undefined;
  // A screen that stays closed claims nothing.
  if (!wasAsked || !(await tour.view(screen).isVisible())) return wasAsked;

  const shown = await linesOf(tour.view(screen));
  const claims = linesMissingIn(usual, shown).filter((line) => CLAIM.test(line));
  tour.note(...claims.map((line) => `without ${endpoint} it claims "${line}"`));
  const [missing] = linesMissingIn(shown.map(withoutCount), usual.map(withoutCount));
  if (missing && !messages && !shown.some((line) => FAILURE.test(line)))
    tour.note(`without ${endpoint} "${missing}" is missing, and nothing says why`);
  return true;
}

/** Opens a screen again with each of its requests failing in turn. */
async function missEachReply(tour: Tour, screen: Screen): Promise<void> {
  const { asked } = tour.network;
  await tour.goTo(screen.parent);
  const before = asked.length;
  await tour.goTo(screen);
  const endpoints = new Set(asked.slice(before));
  const usual = await linesOf(tour.view(screen));
  for (const endpoint of endpoints) {
    if (DISPENSABLE.test(endpoint) || (await openWithout(tour, screen, endpoint, usual))) continue;
    await tour.restart();
    await openWithout(tour, screen, endpoint, usual);
  }
  // The next screen may need what has just failed.
  await tour.goTo(screen.parent);
}

sweep('answers', { where: ({ ignoresBack }) => !ignoresBack }, (page, user, screens) =>
  Tour.through(page, user, screens, missEachReply, EXPECTED_LOGS),
);
