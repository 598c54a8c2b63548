import { computed, DestroyRef, inject, Injectable } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectService } from '#domain/projects/project.service';
import { pageProject } from '#domain/projects/selection/page-project';
import { ProjectFinder } from '#domain/projects/selection/project-finder';
import { load } from '#shared/page/load';
import { OpenLead } from './open-lead';

/** The lead's project: selected while the page is on screen, and checked for whether it accepts unit interests. */
@Injectable()
export class LeadProject {
  private readonly open = inject(OpenLead);
  private readonly projects = inject(ProjectService);
  private readonly finder = inject(ProjectFinder);
  private readonly loading = inject(LoadingService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly page = inject(DestroyRef);
  private readonly own = pageProject();

  private readonly search = load((id: Id) => this.find(id), {
    onLoaded: (project) => (project ? this.own.select(project) : this.tellNotFound()),
    onError: () => this.tellNotFound(),
  });

  /** None until the check has ended, and for a lead without a project. */
  private readonly record = computed(() => {
    const project = this.own.record();
    return sameId(project?.Id, this.open.lead()?.PropertyId) ? project : undefined;
  });

  /** The project has unit interests, and the page a tab for them. */
  readonly showsInterests = computed(() => !!this.record() && !this.record()?.DisableInterest);
  /** The user may add a unit interest. */
  readonly takesInterests = computed(
    () => this.showsInterests() && !!this.record()?.AllowSubmitInterest,
  );

  /** Selects the project in the background, so that nothing else waits for it. */
  async check(): Promise<void> {
    const id = this.open.lead()?.PropertyId;
    if (id && !this.record()) await this.search.run(id);
  }

  /** The project's id once it is selected, for the pages that need that; none when it can't be found. */
  async require(): Promise<Id | undefined> {
    await this.loading.whileReading(this.check(), this.page);
    return this.record()?.Id;
  }

  private async find(id: Id) {
    return this.projects.isReloadRequired(id)
      ? this.finder.findDetail(id, { background: true })
      : this.projects.selectedProject;
  }

  private tellNotFound(): void {
    if (this.open.isCovered()) return;
    void this.alerts.showError(this.translation.translate('lbl_ErrorProjectNotFound'));
  }
}
