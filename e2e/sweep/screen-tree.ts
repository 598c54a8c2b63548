import type { ModalPageName } from '#core/modals/modal-pages';
import type { Step } from './steps';
import type { User } from './users';

/** A page, a modal or a tab, with the screens that a user reaches from it. */
export interface ScreenEntry {
  /** Its routes in `app.routes.ts`. */
  readonly routes?: readonly string[];
  /** Its name in `MODAL_PAGES`; true for a modal that has none. */
  readonly modal?: ModalPageName | true;
  /** Another state of the screen before it, such as a tab: Back leaves both. */
  readonly part?: true;
  /** Users come to it from outside, so it needs no way back. */
  readonly isEntrance?: true;
  /** Back doesn't close it. */
  readonly ignoresBack?: true;
  /** Its element; the same as the screen's before it when absent. */
  readonly tag?: string;
  /** What opens it, from the screen before it. */
  readonly by: readonly Step[];
  /** Who has it, of those who have the screen before it; all of them when absent. */
  readonly users?: readonly User[];
  /** The one layout that leads to it. */
  readonly only?: Layout;
  /** How its form is filled in, the button that sends it, and the endpoint that takes it. */
  readonly form?: {
    readonly fill: readonly Step[];
    readonly send: string | RegExp;
    readonly to: string;
  };
  readonly next?: ScreenTable;
}

/** Screens by name. */
export type ScreenTable = Readonly<Record<string, ScreenEntry>>;

/** The names of the browser projects. */
export type Layout = 'phone' | 'desktop';

/** An entry with all that it takes over from the screens before it. */
export interface Screen extends ScreenEntry {
  readonly name: string;
  readonly tag: string;
  readonly users: readonly User[];
  readonly parent?: Screen;
}

/** The screens of a table, each followed by those that it leads to. */
export function flatten(table: ScreenTable, parent?: Screen): Screen[] {
  return Object.entries(table).flatMap(([name, entry]) => {
    const users = entry.users ?? parent?.users ?? [];
    const screen: Screen = {
      ...entry,
      name,
      parent,
      tag: entry.tag ?? parent?.tag ?? '',
      only: entry.only ?? parent?.only,
      users: users.filter((user) => parent?.users.includes(user) ?? true),
    };
    return [screen, ...flatten(entry.next ?? {}, screen)];
  });
}

/** The screens that a user passes on the way to one, and itself. */
export const roadTo = (screen?: Screen): Screen[] =>
  screen ? [...roadTo(screen.parent), screen] : [];
