// @ts-check
// CPU time from an empty tab to the first project cards, beside a page that draws the cards and nothing else.
import { startBesideHand } from '../measure.mjs';

const MANY = 1000;
/** Letters of one project's record in a large organisation. */
const SIZE = 18_000;

/** @param {import('../stage.mjs').Stage} stage */
export default async function (stage) {
  const demo = await firstCards(await deviceWith(stage, 45));
  // The settings sync would remove projects that the organisation doesn't have.
  const reply = { ListPropertiesToRemove: [], ListNewProperties: [] };
  await stage.control('next', { endpoint: 'SyncSettings', times: 1e6, reply });
  const many = await firstCards(await deviceWith(stage, MANY));
  return [
    { what: 'Start to the first cards of 45 projects', ...demo, limit: 8.5 },
    { what: 'The same with 1,000, where both mostly read 18 MB', ...many },
  ];
}

/**
 * A phone with this number of projects stored.
 * @param {import('../stage.mjs').Stage} stage
 * @param {number} count
 */
async function deviceWith(stage, count) {
  const phone = await stage.signedIn();
  const page = await phone.newPage();
  if (count === MANY)
    await page.route('**/GetInternalPropertyList', async (route) => {
      const reply = await (await route.fetch()).json();
      await route.fulfill({ json: { ...reply, PropertyList: repeated(reply.PropertyList) } });
    });
  await page.goto('/project-list');
  await page.getByText(`${count} Projects`).waitFor();
  await page.close();
  return phone;
}

/** @param {import('@playwright/test').BrowserContext} phone */
function firstCards(phone) {
  return startBesideHand(() => phone.newPage(), {
    address: '/project-list',
    byHand: new URL('project-cards.html', import.meta.url),
    selector: 'article',
    count: 10,
  });
}

/**
 * The projects again and again under new names, each filled up to its size.
 * @param {{ Name: string, Description: string }[]} projects
 */
function repeated(projects) {
  return Array.from({ length: MANY }, (_, index) => {
    const project = projects[index % projects.length];
    const room = SIZE - JSON.stringify(project).length;
    return {
      ...project,
      Id: `project-${index}`,
      Name: `${project?.Name} ${index}`,
      Description: project?.Description.padEnd(project.Description.length + room, ' word'),
    };
  });
}
