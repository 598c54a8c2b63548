import { inject, Injector } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { RoutePaths } from '#core/constants/route-paths';
import type { Id } from '#core/models/id';

/** Pages about the selected project need one; without it the user selects first. */
export const selectedProjectGuard: CanActivateFn = async () => {
  const projectList = inject(Router).createUrlTree([RoutePaths.PROJECT_LIST]);
  return (await selectProjectOfPage()) || projectList;
};

/** For pages about the selected project that go back by themselves without one. */
export const pageProjectGuard: CanActivateFn = async () => {
  await selectProjectOfPage();
  return true;
};

/**
 * A page belongs to the project that was selected when it was opened, which is noted in the history: Back may build the
 * page again after another one was selected. Resolves with false if no project is selected, or if the page's own was
 * selected before the app was reloaded.
 */
async function selectProjectOfPage(): Promise<boolean> {
  const injector = inject(Injector);
  const extras = inject(Router).currentNavigation()?.extras ?? {};
  // With the pages that need it, not with the first screen.
  const { ProjectService } = await import('#domain/projects/project.service');
  const projects = injector.get(ProjectService);
  if (!projects.selectedProject) return false;
  const projectId = (extras.state?.['projectId'] as Id | undefined) ?? projects.selectedProject.Id;
  extras.state = { ...extras.state, projectId };
  return projects.selectAgain(projectId);
}
