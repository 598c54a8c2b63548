import { computed, DestroyRef, inject, Injectable, type Signal, signal } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { pageNavigator } from '#shared/page/page-navigator';
import { whileShown } from '#shared/page/while-shown';
import { ProjectService } from '../project.service';
import type { ProjectRecord } from '../records/project-record';

/**
 * Makes the calling page's project the selected one whenever the page is on screen, whatever was selected on the pages
 * above it. A project that arrives after the page has closed isn't selected. A page that already has its project passes
 * it. Call it in an injection context.
 */
export function pageProject(project?: ProjectRecord): PageProject {
  const own = new PageProject();
  if (project) own.select(project);
  return own;
}

/** The projects of the pages on screen. */
@Injectable({ providedIn: 'root' })
class OnScreen {
  readonly projects = new Set<PageProject>();
}

/** The project that a page is about. */
export class PageProject {
  private readonly projects = inject(ProjectService);
  private readonly loading = inject(LoadingService);
  private readonly notifications = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly page = inject(DestroyRef);
  private readonly navigator = pageNavigator();
  private readonly onScreen = inject(OnScreen).projects;
  private readonly own = signal<ProjectRecord | undefined>(undefined);
  private covered = false;

  /** The project with all that other screens have added to it. */
  readonly record: Signal<ProjectRecord | undefined> = computed(() => {
    const selected = this.projects.selectedProject;
    return selected && sameId(selected.Id, this.own()?.Id) ? selected : this.own();
  });

  constructor() {
    whileShown(() => {
      this.covered = false;
      this.onScreen.add(this);
      this.projects.setSelectedProject(this.record());
      return () => {
        this.own.set(this.record());
        this.onScreen.delete(this);
        this.covered = true;
      };
    });
  }

  /** Makes a project the page's own. */
  select(project: ProjectRecord): void {
    if (this.page.destroyed) return;
    this.own.set(project);
    if (!this.covered) this.projects.setSelectedProject(project);
  }

  /** Lays new fields over the project, here and where it is in use. */
  change(changes: Partial<ProjectRecord>): void {
    const project = this.own();
    if (!project) return;
    this.own.set({ ...project, ...changes });
    this.projects.changeSelectedProject(project.Id, changes);
  }

  /** For the page that ends the work on a project: clears the selection, unless another page has made its own. */
  release(): void {
    const id = this.own()?.Id;
    const isWanted = [...this.onScreen].some((other) => sameId(other.own()?.Id, id));
    if (id !== undefined && !isWanted) this.projects.clearSelectedProject(id);
  }

  /**
   * Makes the project of the page's address its own. If there is none, an alert says so and the page closes. If it can't
   * be loaded, the alert offers to try again.
   */
  async open(id: Id): Promise<boolean> {
    try {
      const project = this.projects.isReloadRequired(id)
        ? await this.load(id)
        : this.projects.selectedProject;
      if (this.page.destroyed) return false;
      if (project) this.select(project);
      else void this.leave();
      return !!project;
    } catch {
      return !this.page.destroyed && this.tryAgain(id);
    }
  }

  private async tryAgain(id: Id): Promise<boolean> {
    const { translate } = this.translation;
    const message = translate('lbl_ErrorLoadProperty');
    const question = { header: translate('lbl_Error'), message, ok: translate('btn_Reload') };
    if (await this.notifications.confirm(question)) return this.open(id);
    this.navigator.back();
    return false;
  }

  private async leave(): Promise<void> {
    const { translate } = this.translation;
    const message = translate('lbl_ErrorProjectNotFound');
    // However the alert is closed, the page has nothing to show.
    await this.notifications.confirm({ header: translate('lbl_Error'), message, cancel: null });
    this.navigator.back();
  }

  private load(id: Id): Promise<ProjectRecord | null> {
    const request = this.projects.getInternalPropertyDetailWithUnitFilterFromApi(id);
    return this.loading.whileReading(request, this.page);
  }
}
