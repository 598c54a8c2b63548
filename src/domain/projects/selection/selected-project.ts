import { computed, type DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AuthService } from '#core/account/auth.service';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { ProjectRecord } from '../records/project-record';

/** Applies where a project doesn't say otherwise. */
const USUAL_LIMIT = 5;

/** The project that the user works on, until another one is selected or the session ends. */
export class SelectedProject {
  private readonly project = signal<ProjectRecord | undefined>(undefined);
  /** All that were selected in this session, by their ids. */
  private readonly known = new Map<string, ProjectRecord>();
  /** Counts the selections: the newest wins, not the last reply. */
  private selections = 0;

  readonly record = this.project.asReadonly();
  readonly settings = computed(() => this.project()?.SettingJsonObj?.[0]);
  readonly ballots = computed(() => this.project()?.BallotConfigJson);
  readonly maxPriorityPerUnit = computed(() => this.ballots()?.MaxPriorityPerUnit || USUAL_LIMIT);
  readonly maxUnitPerBallot = computed(() => this.ballots()?.MaxUnitPerBallot || USUAL_LIMIT);

  constructor() {
    inject(AuthService)
      .isLoginOrLogout()
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.selections += 1;
        this.known.clear();
        this.clear();
      });
  }

  is(id: Id | null | undefined): boolean {
    return sameId(this.project()?.Id, id);
  }

  select(project: ProjectRecord): void {
    if (!this.is(project.Id)) this.selections += 1;
    this.take(project);
  }

  /** Selects a project that was selected before in this session. Without one, none is selected, and it returns false. */
  selectAgain(id: Id | undefined): boolean {
    const project = this.known.get(String(id));
    if (project) this.select(project);
    else this.clear();
    return !!project;
  }

  /**
   * Begins a selection that takes a while. The returned function completes it, unless another selection has begun since
   * or the given page has closed.
   */
  beginSelecting(page?: DestroyRef): (project: ProjectRecord) => void {
    const selection = ++this.selections;
    return (project) => {
      if (selection === this.selections && !page?.destroyed) this.take(project);
    };
  }

  /** Lays new fields over a project, if it is still the selected one. */
  change(id: Id, changes: Partial<ProjectRecord>): void {
    const project = this.project();
    if (project && this.is(id)) this.take({ ...project, ...changes });
  }

  clear(): void {
    this.project.set(undefined);
  }

  private take(project: ProjectRecord): void {
    this.known.set(String(project.Id), project);
    this.project.set(project);
  }
}
