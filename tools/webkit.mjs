// @ts-check
import { findProgram, installBrowser } from './browser-install.mjs';

/** Whether Debian's WebKit is installed, with the screen that it needs. Without it, Playwright's own is used. */
export function hasDebianWebKit() {
  return ['WebKitWebDriver', 'xvfb-run', 'xauth'].every((name) => findProgram(name));
}

/** Installs a WebKit where Debian's is missing; Playwright keeps its own when it is there. */
export async function installWebKit() {
  if (hasDebianWebKit()) return;
  await installBrowser({
    name: 'WebKit',
    packages: ['webkit2gtk-driver', 'xvfb', 'xauth'],
    build: ['webkit'],
    otherwise: 'On Debian, install webkit2gtk-driver, xvfb and xauth.',
  });
}
