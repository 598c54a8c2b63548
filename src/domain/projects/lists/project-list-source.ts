import { inject, Injectable } from '@angular/core';
import { SessionNumber } from '#core/account/session-number';
import { ProjectEndpoints } from '#core/constants/endpoints/project-endpoints';
import { answered } from '#core/functions/reply-codes';
import { HttpService } from '#core/http/http.service';
import { KeptProjects } from '../cache/kept-projects';
import { wholeProjects } from '../project-requests';
import type { ProjectRecord } from '../records/project-record';
import { listFields, readTexts } from '../records/record-texts';
import type { ProjectListReply } from '../records/replies';

type ReadProject = (project: ProjectRecord) => ProjectRecord;

/** The list of the organisation's own projects: from this device when it is whole there, else from the service. */
@Injectable({ providedIn: 'root' })
export class ProjectListSource {
  private readonly http = inject(HttpService);
  private readonly kept = inject(KeptProjects);
  private readonly session = inject(SessionNumber);

  /** For the project list. */
  forList(): Promise<readonly ProjectRecord[] | null> {
    return this.load(ProjectEndpoints.ENDPOINT_PROJECT_LIST_INTERNAL, {}, (project) =>
      readTexts(project, listFields),
    );
  }

  /** For the project search. */
  forSearch(): Promise<readonly ProjectRecord[] | null> {
    return this.load(ProjectEndpoints.ENDPOINT_PROJECT_LIST, wholeProjects, (project) =>
      readTexts(project),
    );
  }

  private async load(
    endpoint: string,
    body: object,
    read: ReadProject,
  ): Promise<readonly ProjectRecord[] | null> {
    const { list, partial } = await this.kept.read();
    return list?.length && !partial ? list : this.request(endpoint, body, read);
  }

  private async request(
    endpoint: string,
    body: object,
    read: ReadProject,
  ): Promise<readonly ProjectRecord[] | null> {
    const session = this.session.current;
    const reply = await this.http.postRequestPromise<ProjectListReply>(endpoint, body);
    const { PropertyList } = answered(reply);
    if (!PropertyList || !this.session.isCurrent(session)) return null;
    const projects = PropertyList.map(read);
    await this.kept.replace(projects);
    return projects;
  }
}
