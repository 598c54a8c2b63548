import type { Locator } from '@playwright/test';
import type { User } from './users';

/** Something that a user does on the screen that is open. */
export type Step = (screen: Locator, user: User) => Promise<unknown>;

const first = (found: Locator) => found.filter({ visible: true }).first();

/** Taps the first button with this name, anywhere on the screen or inside the first part that a selector finds. */
export const tap =
  (name: string | RegExp, part?: string): Step =>
  (screen) =>
    first((part ? screen.locator(part) : screen).getByRole('button', { name })).click();

/** Taps the first element that a selector finds. */
export const tapOn =
  (selector: string): Step =>
  (screen) =>
    first(screen.locator(selector)).click();

/** Ticks the first free box, and waits for the tick: until then the next step would find the same box free. */
export const tick: Step = async (screen, user) => {
  const ticked = screen.locator('role=checkbox[checked=true]');
  const before = await ticked.count();
  await tapOn('role=checkbox[checked=false]')(screen, user);
  await ticked.nth(before).waitFor();
};

/** Taps a button of the menu or alert that has just opened. */
export const choose =
  (name: string | RegExp): Step =>
  (screen) =>
    first(screen.page().locator('ion-popover, ion-alert').getByRole('button', { name })).click();

/** Makes a choice in a short list. */
export const select =
  (label: string, name: string): Step =>
  async (screen) => {
    await first(screen.locator('ion-select', { hasText: label })).click();
    await screen.page().getByRole('radio', { name }).click();
    await screen.page().locator('ion-popover').waitFor({ state: 'detached' });
  };

/** Fills the first text box with this name. */
export const type =
  (name: string, text: string): Step =>
  (screen) =>
    first(screen.getByRole('textbox', { name })).fill(text);

/** Types into the search box. */
export const search =
  (text: string): Step =>
  (screen) =>
    screen.getByRole('searchbox').fill(text);

/** Opens an address inside the running app, as the browser's Forward would. */
export const visit =
  (address: string | ((user: User) => string)): Step =>
  (screen, user) =>
    screen.page().evaluate(
      (url) => {
        const { position = 0, ɵrouterPageId = 0 } = history.state as Record<string, number>;
        const state = { position: position + 1, ɵrouterPageId: ɵrouterPageId + 1 };
        history.pushState(state, '', url);
        dispatchEvent(new PopStateEvent('popstate', { state }));
      },
      typeof address === 'string' ? address : address(user),
    );
