import { inject, Injectable } from '@angular/core';
import { SessionNumber } from '#core/account/session-number';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import type { PropertySyncReply } from '#domain/projects/records/replies';

/** Keeps the projects on this device, and the one that the user works on, in step with the organisation. */
@Injectable({ providedIn: 'root' })
export class ProjectSync {
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly session = inject(SessionNumber);

  async keptIds(): Promise<Id[]> {
    const kept = await this.projects.getProjectsFromLocalDB();
    return kept?.map(({ Id }) => Id) ?? [];
  }

  remove(ids?: readonly Id[]): Promise<void> {
    return this.projects.removePropertyInLocalDBWithIds(ids);
  }

  add(projects?: readonly ProjectRecord[]): Promise<void> {
    return this.projects.addMorePropertiesToLocalDB(projects);
  }

  /** Fetches what is new about the selected project; without an answer it stays as it is. */
  async syncSelected(): Promise<void> {
    const session = this.session.current;
    const needsSync = await this.projects.checkSelectedProjectNeedToSync();
    const project = this.projects.selectedProject;
    if (!needsSync || !project || !this.session.isCurrent(session)) return;

    const reply = await this.ask(project).catch(() => undefined);
    if (!reply?.Property || !this.session.isCurrent(session)) return;
    const { Property, MediaUpdateMode } = reply;
    const synced = await this.projects.updateNewProjectToDB(Property, project, MediaUpdateMode);
    // The user may have gone on to another project.
    if (sameId(this.projects.selectedProject?.Id, project.Id))
      this.projects.setSelectedProject(synced);
  }

  private ask({ Id, MediaUpdate, DataUpdate }: ProjectRecord): Promise<PropertySyncReply> {
    return this.translation.syncPropertySettings<PropertySyncReply>({
      PropertyId: Id,
      PropertyMediaDateSync: MediaUpdate,
      PropertyDataDateSync: DataUpdate,
    });
  }
}
