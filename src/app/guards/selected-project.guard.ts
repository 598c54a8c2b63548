import { inject, Injector } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { RoutePaths } from '#core/constants/route-paths';

/** Pages about the selected project need one; without it the user selects first. */
export const selectedProjectGuard: CanActivateFn = async () => {
  const injector = inject(Injector);
  const projectList = inject(Router).createUrlTree([RoutePaths.PROJECT_LIST]);
  // With the pages that need it, not with the first screen.
  const { ProjectService } = await import('#domain/projects/project.service');
  return !!injector.get(ProjectService).selectedProject || projectList;
};
