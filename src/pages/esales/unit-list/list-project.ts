import { DestroyRef, inject, Injectable } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { answered } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { mediaOf } from '#domain/projects/cache/synced-project';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { ProjectFinder } from '#domain/projects/selection/project-finder';

/** Fetches what the selected project lacks for its unit list. */
@Injectable()
export class ListProject {
  private readonly projects = inject(ProjectService);
  private readonly finder = inject(ProjectFinder);
  private readonly loading = inject(LoadingService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly page = inject(DestroyRef);

  /** An own project with its settings and media; none after a failure, which it reports. */
  async loadPropertyDetail(id: Id): Promise<ProjectRecord | undefined> {
    const project = await this.finder.findDetail(id).catch(() => null);
    if (!project) return this.fail('lbl_ErrorLoadProperty');
    if (project.IsMediaLoaded) return project;
    const request = this.projects.getMediaData(queryOf(project));
    const reply = await this.loading.whileReading(request, this.page).catch(() => undefined);
    if (!reply) return this.fail('lbl_ErrorLoadMedia');
    return this.keep({ ...project, ...mediaOf(reply), IsMediaLoaded: true });
  }

  /** The project with the filters of its units, where it has any. Fails silently: the page itself says so. */
  async loadUnitFilterSettings(project: ProjectRecord): Promise<ProjectRecord> {
    if (project.UnitFilterSettings) return project;
    const reply = await this.projects.getUnitFilterSetting(queryOf(project));
    if (reply.FilterSettings)
      return this.keep({ ...project, UnitFilterSettings: reply.FilterSettings });
    answered(reply); // a refusal doesn't mean that there are no filters
    return project;
  }

  private async keep(project: ProjectRecord): Promise<ProjectRecord> {
    await this.projects.setProjectToLocalDB(project);
    return project;
  }

  private fail(key: string): undefined {
    if (!this.page.destroyed) void this.alerts.showError(this.translation.translate(key));
  }
}

function queryOf({ Id, isMarketplace }: ProjectRecord) {
  return { PropertyId: Id, IsMarketplace: isMarketplace };
}
