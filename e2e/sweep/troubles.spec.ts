import { bareKeys, brokenTexts, missingFrame } from './checks';
import type { Screen } from './screen-tree';
import { sweep } from './sweep';
import { Tour } from './tour';
import { EXPECTED_LOGS, NO_LISTS, NO_REPLIES } from './troubles';
import { type Network, SILENCE, type Trouble } from './network';

/** Opens a screen while all that it asks for meets a trouble. */
async function openInTrouble(tour: Tour, screen: Screen, trouble: Trouble): Promise<void> {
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

  // The screen before it has asked first and, sensibly, stayed. So now only the screen's own requests fail.
  if (!isOpen && screen.parent && (await tour.view(screen.parent).isVisible())) {
    isOpen = await enter(async () =>
      (await page.locator(screen.tag).count()) ? trouble : undefined,
    );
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
  network.troubleFor = undefined;
  if (!screen.ignoresBack) await tour.goTo(screen.parent);
}

for (const [title, trouble] of Object.entries({ ...NO_REPLIES, ...NO_LISTS }))
  sweep(
    title,
    { bothLayouts: title === 'failed' || title in NO_LISTS },
    async (page, user, screens) => {
      if (trouble === SILENCE) await page.clock.install();
      await Tour.through(
        page,
        user,
        screens,
        (tour, screen) => openInTrouble(tour, screen, trouble),
        title in NO_REPLIES ? EXPECTED_LOGS : undefined,
      );
    },
  );
