import { inject, Injectable } from '@angular/core';
import { ProjectEndpoints } from '#core/constants/endpoints/project-endpoints';
import { ToastService } from '#core/feedback/toast.service';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectCache } from '../cache/project-cache';
import { ProjectRequests, wholeProjects } from '../project-requests';
import type { ProjectRecord } from '../records/project-record';
import { readTexts } from '../records/record-texts';
import type { ProjectListReply, PropertySyncReply } from '../records/replies';

type UnitFilters = ProjectRecord['UnitFilterSettings'];

/** Loads single projects from the service. */
@Injectable({ providedIn: 'root' })
export class ProjectLoader extends ProjectRequests {
  private readonly cache = inject(ProjectCache);
  private readonly translation = inject(TranslationService);
  private readonly toasts = inject(ToastService);
  /** What is still pending, by project: a plan may need the filters that the project's page has just asked for. */
  private readonly filterRequests = new Map<Id, Promise<UnitFilters>>();

  /** An own project; null when there is none with this id. */
  async detail(id: Id): Promise<ProjectRecord | null> {
    const reply = await this.post<ProjectListReply>(
      ProjectEndpoints.ENDPOINT_PROJECT_DETAIL_INTERNAL,
      { ProjectId: id, ...wholeProjects },
    );
    const project = reply.PropertyList?.[0];
    return project ? readTexts(project) : null;
  }

  /** As `detail`, with the filters of its units. */
  async detailWithUnitFilters(id: Id): Promise<ProjectRecord | null> {
    const project = await this.detail(id);
    if (!project || project.UnitFilterSettings) return project;
    const whole = await this.withUnitFilters(project);
    if (whole !== project) await this.cache.setProjectToLocalDB(whole);
    return whole;
  }

  /** A project with the filters of its units. Most pages work without them, so a failure only shows a message. */
  async withUnitFilters(project: ProjectRecord): Promise<ProjectRecord> {
    if (project.UnitFilterSettings) return project;
    const request = this.filterRequests.get(project.Id) ?? this.fetchUnitFilters(project);
    this.filterRequests.set(project.Id, request);
    const UnitFilterSettings = await request;
    this.filterRequests.delete(project.Id);
    return UnitFilterSettings ? { ...project, UnitFilterSettings } : project;
  }

  /** A project by the quick request that the settings sync uses too; null when there is none with this id. */
  async fastSync(id: Id): Promise<ProjectRecord | null> {
    const reply = await this.translation.syncPropertySettings<PropertySyncReply>({
      PropertyId: id,
    });
    if (!reply.Property) return null;
    const project = readTexts(reply.Property);
    return { ...project, UnitFilterSettings: project.UnitFilterSettings ?? null };
  }

  private async fetchUnitFilters({ Id, isMarketplace }: ProjectRecord): Promise<UnitFilters> {
    try {
      const query = { PropertyId: Id, IsMarketplace: isMarketplace };
      return (await this.getUnitFilterSetting(query)).FilterSettings;
    } catch {
      const text = this.translation.translate('lbl_ErrorLoadUnitFilterSetting');
      void this.toasts.presentToast(text);
      return undefined;
    }
  }
}
