import type { Locator } from '@playwright/test';
import { nextReply, syncChangedProjects } from '../screen';
import { linesMissingIn, steadyLinesOf } from './lines';
import { changed } from './network';
import type { Screen } from './screen-tree';
import { AREAS } from './screens';
import { sweep } from './sweep';
import { Tour } from './tour';

const project = AREAS.flatMap(({ screens }) => screens).find(({ name }) => name === 'project')!;

/** The texts on a screen, and what its fields hold. */
async function contentOf(view: Locator): Promise<string[]> {
  const values = await view
    .locator('input:not([type=hidden]), textarea, ion-select')
    .evaluateAll((fields: HTMLInputElement[]) =>
      fields.map(({ value, checked }) => (checked ? 'a tick' : `a field with ${value}`)),
    );
  return [...(await steadyLinesOf(view)), ...values];
}

/** Fills a form in, and types into each text box that is still empty. */
async function fillIn(tour: Tour, screen: Screen): Promise<void> {
  await tour.act(screen.form?.fill ?? [], screen);
  for (const box of await tour.view(screen).getByRole('textbox').all())
    if ((await box.isEditable()) && !(await box.inputValue())) await box.fill('7');
  await tour.settle();
}

/** Opens a screen and fills it in before the app's first sync is answered, which then brings everything anew. */
async function syncLate(tour: Tour, screen: Screen): Promise<void> {
  const { page } = tour;
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/SyncSettings', async (route) => {
    await released;
    const body = route.request().postDataJSON() as object;
    await route.continue({ postData: { ...body, LastDateSync: null, IsSyncPropertyList: true } });
  });
  await tour.restart();
  // It stays selected on the pages that have no project of their own.
  await tour.act(project.by);
  await tour.view(project).waitFor();
  await tour.settle();
  await tour.goTo(screen);
  await fillIn(tour, screen);

  const before = await contentOf(tour.view(screen));
  const lastReply = nextReply(page, 'SyncPropertySettings');
  release();
  await lastReply;
  await tour.settle();
  const now = await contentOf(tour.view(screen));
  const [gone, come] = [linesMissingIn(now, before), linesMissingIn(before, now)];
  if (gone.length || come.length)
    tour.note(`shows ${JSON.stringify(come)} in place of ${JSON.stringify(gone)}`);
}

sweep(
  'a late sync',
  {
    // Managers have a page of each kind. Another developer's project never comes with a sync.
    where: ({ name, users }) => users[0] === 'manager' && name !== 'marketplace project',
  },
  async (page, user, screens) => {
    await syncChangedProjects(page);
    // However long it takes to fill a form in, the app waits for the sync.
    const patient = (settings: unknown) => ({ ...(settings as object), TIME_OUT: 3600 });
    await page.route('**/settings.json', changed(patient));
    await Tour.through(page, user, screens, syncLate);
  },
);
