import { NO_REPLY } from '../screen';
import { bareKeys, brokenTexts, missingFrame } from './checks';
import { steadyLinesOf } from './lines';
import { type Network, SILENCE, type Trouble } from './network';
import type { Screen } from './screen-tree';
import type { Tour } from './tour';

/** The browser logs a reply that fails, and so does the map, on purpose. */
export const EXPECTED_LOGS = new RegExp(`${NO_REPLY.source}|^maps loading error`);

/** The ways in which a reply fails to come. */
export const NO_REPLIES: Record<string, Trouble> = {
  failed: (route) => route.fulfill({ status: 500, body: 'Server error' }),
  dropped: (route) => route.abort(),
  silent: SILENCE,
};

/** Opens a screen while all that it asks for meets a trouble, and leaves it again. Returns what it has shown. */
export async function openInTrouble(
  tour: Tour,
  screen: Screen,
  trouble: Trouble,
): Promise<string[]> {
  const { network, page } = tour;
  const enter = async (troubleFor: Network['troubleFor']) => {
    network.troubleFor = undefined;
    await tour.goTo(screen.parent);
    network.troubleFor = troubleFor;
    return tour.enter(screen);
  };
  // The app may have kept an earlier reply without its lists, and so lack the button that leads here.
  let isOpen = await enter(() => trouble).catch(async () => {
    network.troubleFor = undefined;
    await tour.restart();
    return enter(() => trouble);
  });

  // The screen before it has asked first and, sensibly, stayed. So now only what is asked from the screen's arrival on
  // fails, even if it leaves by itself.
  if (!isOpen && screen.parent && (await tour.view(screen.parent).isVisible())) {
    let hasCome = false;
    isOpen = await enter(async () => {
      hasCome ||= (await page.locator(screen.tag).count()) > 0;
      return hasCome ? trouble : undefined;
    });
  }
  tour.note(...(await bareKeys(page)));
  // An alert hides the page from the search for its buttons, and may lead away from it.
  await tour.dismissAlerts();
  const isShown = isOpen && (await tour.view(screen).isVisible());
  const view = isShown ? tour.view(screen) : tour.view();
  tour.note(
    ...(await brokenTexts(view)),
    ...(await missingFrame(view, isShown ? screen : (screen.parent ?? {}))),
  );
  const text = await steadyLinesOf(view);
  network.troubleFor = undefined;
  if (!screen.ignoresBack) await tour.goTo(screen.parent);
  return text;
}
