import { environment } from './environment';

const PATIENCE = 2000;

/** Lays `settings.json` beside the start page over the built-in settings; what is missing or broken is passed over. */
export async function loadRunTimeSettings(): Promise<void> {
  try {
    const reply = await fetch('settings.json', {
      cache: 'no-store',
      signal: AbortSignal.timeout(PATIENCE),
    });
    if (reply.ok) applySettings(await reply.json());
  } catch {
    // No settings file, or none that can be read: the built-in values stand.
  }
}

/** Takes over the values whose name and kind the environment knows. */
export function applySettings(settings: unknown): void {
  if (typeof settings !== 'object' || settings === null) return;
  const known: Record<string, unknown> = { ...environment };
  for (const [key, value] of Object.entries(settings))
    if (key in known && typeof value === typeof known[key]) known[key] = value;
  Object.assign(environment, known);
}
