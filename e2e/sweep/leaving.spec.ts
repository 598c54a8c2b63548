import type { Screen } from './screen-tree';
import { sweep } from './sweep';
import { Tour } from './tour';

const EXITS =
  ':is(app-nv-back-button, app-close-button) > button, ion-toolbar > button[slot=start]';

/** Leaves a screen by its own button while it waits for its replies, which arrive only then. */
async function leaveEarly(tour: Tour, screen: Screen): Promise<void> {
  const { network, page } = tour;
  await tour.goTo(screen.parent);
  const view = page.locator(screen.tag);
  // The start page may be of the same kind.
  const count = await view.count();
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  network.troubleFor = () => (route) => released.then(() => route.continue());
  await tour.act(screen.by, screen.parent);
  const exit = view.last().locator(EXITS).filter({ visible: true }).first();
  // A screen has none if it has the menu instead, or opens only once its replies are there.
  const hasExit = await exit.waitFor({ timeout: 2000 }).then(
    () => true,
    () => false,
  );
  if (hasExit) await exit.click({ timeout: 3000 }).catch(() => tour.note('can’t be left'));
  release();
  network.troubleFor = undefined;
  await tour.settle();
  if (hasExit) {
    tour.note(...(await tour.alerts.allInnerTexts()).map((text) => `says "${text}"`));
    if ((await view.count()) > count) tour.note('is still there');
  }
  await tour.restart();
}

sweep('left while it loads', { where: ({ part }) => !part }, (page, user, screens) =>
  Tour.through(page, user, screens, leaveEarly),
);
