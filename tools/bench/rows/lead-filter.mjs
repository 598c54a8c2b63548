// @ts-check
// The lead filter of a large organisation: opening and applying it stay quick, also with nearly everything chosen.
import { median, slowDown, tapToPaint } from '../measure.mjs';

const AGENTS = 2000;
const SOURCES = 500;
const ROUNDS = 3;

/** @param {import('../stage.mjs').Stage} stage */
export default async function (stage) {
  const phone = await stage.signedIn({ user: 'grace@demo.test' });
  const AgentLists = many(AGENTS, (n) => ({ Id: `a${n}`, FullName: `Agent ${n}`, IsActive: true }));
  const Source = many(SOURCES, (n) => ({ Id: n, Value: `Source ${n}`, Attribute: '' }));
  await phone.route('**/AgentList', (route) => route.fulfill({ json: { Code: '0', AgentLists } }));
  await phone.route('**/GetAllSources', (route) => route.fulfill({ json: { Code: '0', Source } }));

  const page = await phone.newPage();
  const modal = page.locator('app-filter-leads');
  const open = page.getByRole('button', { name: /^Filter by/ });
  const apply = modal.getByRole('button', { name: 'Filter', exact: true });
  await page.goto('/lead-management');
  await page.locator('app-nv-quick-filter button').first().waitFor();
  await open.tap();
  for (const name of ['Sales representative', 'Lead Source']) await untickOne(page, name);
  await apply.tap();

  await slowDown(page);
  /** @type {{ opening: number[], applying: number[] }} */
  const times = { opening: [], applying: [] };
  while (times.opening.length < ROUNDS) {
    await modal.waitFor({ state: 'detached' });
    times.opening.push(await tapToPaint(open));
    times.applying.push(await tapToPaint(apply));
  }
  return Object.entries(times).map(([step, values]) => ({
    what: `Filter of 2,000 agents and 500 sources: ${step}, slow CPU`,
    value: median(values),
    unit: 'ms',
    limit: 200,
  }));
}

/**
 * @template T
 * @param {number} length
 * @param {(n: number) => T} make
 */
function many(length, make) {
  return Array.from({ length }, (_, index) => make(index + 1));
}

/**
 * Chooses all but one entry of a list of the open filter.
 * @param {import('@playwright/test').Page} page
 * @param {string} name
 */
async function untickOne(page, name) {
  const list = page.locator('app-list-search');
  await page.locator('app-filter-leads').getByRole('button', { name }).tap();
  await list.getByRole('option').nth(1).tap();
  await list.getByRole('button', { name: 'Back' }).tap();
  await list.waitFor({ state: 'detached' });
}
