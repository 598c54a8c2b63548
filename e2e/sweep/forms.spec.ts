import { expect, type Locator } from '@playwright/test';
import { NO_REPLY } from '../screen';
import { endpointOf } from './network';
import type { Screen } from './screen-tree';
import { sweep } from './sweep';
import { Tour } from './tour';
import { NO_REPLIES } from './troubles';

const typedIn = (view: Locator) =>
  view
    .locator('input:not([type=hidden]), textarea')
    .evaluateAll((fields: HTMLInputElement[]) => fields.map(({ value }) => value).join('|'));

/** Fills a form in, and sends it with a double tap into each trouble in turn. */
async function sendInVain(tour: Tour, screen: Screen): Promise<void> {
  const { page, network } = tour;
  const { fill, send, to } = screen.form!;
  const view = tour.view(screen);
  const timesSent = () => network.asked.filter((endpoint) => endpoint === to).length;
  await tour.goTo(screen);
  await tour.act(fill, screen);
  const typed = await typedIn(view);

  for (const [title, trouble] of Object.entries(NO_REPLIES)) {
    const before = timesSent();
    // Some buttons take taps in quick succession for one.
    await page.clock.fastForward(1000);
    const tapped = view.getByRole('button', { name: send }).last().dblclick();
    // Not before the second tap, which would rightly be a second try.
    network.troubleFor = (request) =>
      endpointOf(request) === to ? tapped.then(() => trouble) : undefined;
    await tapped;
    await expect(async () => {
      if (timesSent() > before) return;
      // Where something new may exist already, the form asks first.
      await page
        .getByRole('alertdialog')
        .filter({ hasText: 'it may have worked' })
        .getByRole('button', { name: 'OK' })
        .click({ timeout: 500 });
      expect(timesSent(), `${to} is sent`).toBeGreaterThan(before);
    }).toPass({ timeout: 30_000 });
    await tour.settle();
    if (!(await page.locator('ion-alert, ion-toast').count()))
      tour.note(`${title}: nothing says so`);
    await tour.closeAlerts();
    // A modal that only asks has closed by now, and opens again as it was left.
    if (screen.modal && !(await view.isVisible())) {
      await tour.act(screen.by, screen.parent);
      await view.waitFor();
    }
    if (timesSent() > before + 1) tour.note(`${title}: ${to} is sent twice`);
    if ((await typedIn(view)) !== typed) tour.note(`${title}: what was typed is lost`);
  }
  network.troubleFor = undefined;
}

sweep('forms', { where: ({ form }) => form }, async (page, user, screens) => {
  await page.clock.install();
  await Tour.through(page, user, screens, sendInVain, NO_REPLY);
});
