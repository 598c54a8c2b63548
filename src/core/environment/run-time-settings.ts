import { environment } from './environment';

/**
 * Lays `settings.json` beside the start page over the built-in settings, which apply alone only when there is no such
 * file. It waits as long as it takes, and fails when the file can't be fetched or read: on the built-in address a typed
 * password would go to the wrong server.
 */
export async function loadRunTimeSettings(): Promise<void> {
  const reply = await fetch('settings.json');
  if (reply.status === 404) return;
  if (!reply.ok) throw new Error(`settings.json: ${reply.status}`);
  const text = await reply.text();
  // Many servers answer an unknown address with the start page.
  if (!text.includes('<app-root')) applySettings(JSON.parse(text));
}

/** Takes over the values whose name and kind the environment knows. */
function applySettings(settings: unknown): void {
  if (typeof settings !== 'object' || settings === null) return;
  const known: Record<string, unknown> = { ...environment };
  for (const [key, value] of Object.entries(settings))
    if (key in known && typeof value === typeof known[key]) known[key] = value;
  Object.assign(environment, known);
}
