import { environment } from '#core/environment/environment';

/** Keeps warnings, and in a shipped build notes as well, out of the console. Errors stay. */
export function quietConsole(): void {
  const silent = () => undefined;
  // eslint-disable-next-line no-console
  console.warn = silent;
  // eslint-disable-next-line no-console
  if (environment.production) console.log = silent;
}
