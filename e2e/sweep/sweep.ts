import type { Page } from '@playwright/test';
import { test as base } from '../fixture';
import type { Organisation } from '../organisation';
import type { Screen } from './screen-tree';
import { AREAS } from './screens';
import { type User, USERS } from './users';

/** The body of a test: it takes a user through some screens. */
type Run = (page: Page, user: User, screens: Screen[], control: Organisation) => Promise<void>;

export const test = base.extend({
  // A tour reports errors in the console itself, with the screen that logged them.
  expectedErrors: ({}, use) => use([/./]),
});

/** Which screens a sweep takes, and as whom. */
interface Choice {
  /** Each screen as every user who has it; otherwise as the first of them. */
  readonly everyUser?: true;
  /** Also on a wide window; otherwise only those screens that a phone doesn't have. */
  readonly bothLayouts?: boolean;
  readonly where?: (screen: Screen) => unknown;
}

/** Declares one test for each area, user and layout. `SCREEN=unit` narrows them to the screens with that in their name. */
export function sweep(title: string, { everyUser, bothLayouts, where }: Choice, run: Run): void {
  const wanted = new RegExp(process.env['SCREEN'] ?? '');
  for (const layout of ['phone', 'desktop'] as const)
    for (const { area, screens } of AREAS)
      for (const user of USERS) {
        const chosen = screens
          .filter(({ users }) => (everyUser ? users.includes(user) : users[0] === user))
          .filter(({ only }) => (only ?? (bothLayouts ? layout : 'phone')) === layout)
          .filter((screen) => wanted.test(screen.name) && (!where || where(screen)));
        if (chosen.length)
          test(`${title}: ${area}, ${user} @${layout}`, ({ page, control }) =>
            run(page, user, chosen, control));
      }
}
