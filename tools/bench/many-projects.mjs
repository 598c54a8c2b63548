// @ts-check

export const COUNT = 1000;
/** Letters of one project's record. */
const SIZE = 18_000;

/**
 * Signs in and lets the app keep a thousand projects on the device, as it does for a large organisation.
 * @param {import('@playwright/test').BrowserContext} phone
 * @param {string} address
 */
export async function keepProjects(phone, address) {
  await leaveProjectsAlone(address);
  const page = await phone.newPage();
  await page.route('**/GetInternalPropertyList', async (route) => {
    const response = await route.fetch();
    const reply = await response.json();
    await route.fulfill({ response, json: { ...reply, PropertyList: many(reply.PropertyList) } });
  });
  await page.goto(`${address}/login`);
  await page.getByRole('textbox', { name: 'E-mail' }).fill('ben@demo.test');
  await page.getByRole('textbox', { name: 'Password' }).fill('Norvale-1');
  await page.getByRole('button', { name: 'Sign in' }).click();
  await page.getByText(`${COUNT} Projects`).waitFor();
  await page.close();
}

/**
 * The settings sync would remove projects that the organisation doesn't have.
 * @param {string} address
 */
async function leaveProjectsAlone(address) {
  const reply = { ListPropertiesToRemove: [], ListNewProperties: [] };
  await fetch(`${address}/control/next`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ endpoint: 'SyncSettings', times: 1e6, reply }),
  });
}

/**
 * Repeats projects under new names, each filled up to the size that they have in large organisations.
 * @param {{ Name: string, Description: string }[]} projects
 */
function many(projects) {
  return Array.from({ length: COUNT }, (_, index) => {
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
