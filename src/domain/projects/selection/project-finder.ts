import { inject, Injectable } from '@angular/core';
import { SessionNumber } from '#core/account/session-number';
import { LoadingService } from '#core/feedback/loading.service';
import type { Id } from '#core/models/id';
import { ProjectCache } from '../cache/project-cache';
import type { ProjectRecord } from '../records/project-record';
import { ProjectLoader } from './project-loader';

/** Finds own projects by their id: on this device, else from the service. */
@Injectable({ providedIn: 'root' })
export class ProjectFinder {
  private readonly cache = inject(ProjectCache);
  private readonly loader = inject(ProjectLoader);
  private readonly loading = inject(LoadingService);
  private readonly session = inject(SessionNumber);

  /** A project with the filters of its units. */
  async find(id: Id): Promise<ProjectRecord | null> {
    const kept = await this.cache.getLocalPropertyById(id);
    if (!kept) return this.fetch(id);
    const project = await this.loader.withUnitFilters(kept);
    const { UnitFilterSettings } = project;
    if (project !== kept) await this.cache.changeProjectInLocalDB(kept.Id, { UnitFilterSettings });
    return project;
  }

  /** A project with everything that its own page shows. With `background`, no loader is shown. */
  async findDetail(id: Id, { background = false } = {}): Promise<ProjectRecord | null> {
    const kept = await this.cache.getLocalPropertyById(id);
    if (!kept) return this.fetch(id);
    if (kept.IsProjectDetailLoaded) return kept;
    const request = this.loader.detail(id).catch(() => null);
    return background ? request : this.loading.whileReading(request);
  }

  private async fetch(id: Id): Promise<ProjectRecord | null> {
    const session = this.session.current;
    const project = await this.loader.fastSync(id);
    if (!project || !this.session.isCurrent(session)) return null;
    await this.cache.add([project]);
    return project;
  }
}
