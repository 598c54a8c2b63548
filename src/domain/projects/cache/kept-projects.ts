import { computed, inject, Injectable, signal } from '@angular/core';
import { AuthService } from '#core/account/auth.service';
import { SessionNumber } from '#core/account/session-number';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import { GlobalService } from '#core/state/global.service';
import type { ProjectRecord } from '../records/project-record';
import { storedProjectChanges, storedProjects } from './stored-projects';

/** The most changed records that are written each time; with one more, the whole list is. */
const MOST_CHANGES = 20;

/** The organisation's own projects as this device has them. */
export interface KeptList {
  /** Null once they were cleared; absent when they never came. */
  readonly list: readonly ProjectRecord[] | null | undefined;
  /** The list was started with single projects, so others are missing. */
  readonly partial: boolean;
}

interface LoadedList extends KeptList {
  readonly session: number;
  readonly changed: ReadonlyMap<string, ProjectRecord>;
}

/**
 * Keeps the organisation's own projects, in memory and on the device. Jobs run one after the other, each on the list as
 * it is then; jobs from an earlier session change nothing.
 */
@Injectable({ providedIn: 'root' })
export class KeptProjects {
  private readonly globals = inject(GlobalService);
  private readonly session = inject(SessionNumber);
  private readonly loaded = signal<LoadedList | undefined>(undefined);
  private lastJob: Promise<unknown> = Promise.resolve();

  /** The list as it is now. None before it was read, and while projects are missing in it. */
  readonly wholeList = computed(() => {
    const { list, partial } = this.loaded() ?? {};
    return partial ? undefined : list;
  });

  constructor() {
    // Signing out and changing the organisation empty the store directly.
    inject(AuthService)
      .isLoginOrLogout()
      .subscribe(() => this.loaded.set(undefined));
  }

  read(): Promise<KeptList> {
    return this.inTurn(() => this.load());
  }

  /** Replaces the whole list. */
  replace(list: readonly ProjectRecord[] | null): Promise<void> {
    return this.write(() => this.writeList(list, false));
  }

  /** Adds or removes projects; if there is no list yet, it starts a partial one. */
  change(edit: (list: readonly ProjectRecord[] | null) => readonly ProjectRecord[] | null) {
    return this.write(async ({ list = null, partial }) => {
      const edited = edit(list);
      if (edited !== list) await this.writeList(edited, partial || !list);
    });
  }

  /** Changes one project and returns it; nothing when it isn't there. */
  changeOne(
    id: Id,
    edit: (project: ProjectRecord) => ProjectRecord,
  ): Promise<ProjectRecord | undefined> {
    return this.write(async (loaded) => {
      const old = loaded.list?.find((project) => sameId(project.Id, id));
      if (!old) return undefined;
      const changed = edit(old);
      const list = loaded.list!.map((project) => (project === old ? changed : project));
      await this.writeChange({ ...loaded, list }, changed);
      return changed;
    });
  }

  private write<T>(job: (loaded: LoadedList) => Promise<T>): Promise<T | undefined> {
    const session = this.session.current;
    return this.inTurn(async () => {
      const loaded = await this.load();
      return this.session.isCurrent(session) ? job(loaded) : undefined;
    });
  }

  private inTurn<T>(job: () => Promise<T>): Promise<T> {
    const turn = this.lastJob.then(job);
    this.lastJob = turn.catch(() => undefined);
    return turn;
  }

  private async load(): Promise<LoadedList> {
    const session = this.session.current;
    const loaded = this.loaded();
    if (loaded?.session === session) return loaded;
    const [stored, changes] = await Promise.all([
      this.globals.dbget(storedProjects),
      this.globals.dbget(storedProjectChanges),
    ]);
    const changed = new Map(changes?.records.map((project) => [String(project.Id), project]));
    const list = stored && stored.map((project) => changed.get(String(project.Id)) ?? project);
    return this.take({ session, list, partial: !!changes?.partial, changed });
  }

  private async writeList(list: KeptList['list'], partial: boolean): Promise<void> {
    const session = this.session.current;
    await this.globals.dbsetAll(
      [storedProjects, list],
      [storedProjectChanges, { partial, records: [] }],
    );
    this.take({ session, list, partial, changed: new Map() });
  }

  private async writeChange(loaded: LoadedList, project: ProjectRecord): Promise<void> {
    const changed = new Map(loaded.changed).set(String(project.Id), project);
    if (changed.size > MOST_CHANGES) return this.writeList(loaded.list, loaded.partial);
    const records = [...changed.values()];
    await this.globals.dbset(storedProjectChanges, { partial: loaded.partial, records });
    this.take({ ...loaded, changed });
  }

  private take(loaded: LoadedList): LoadedList {
    this.loaded.set(loaded);
    return loaded;
  }
}
