import type { Routes } from '@angular/router';

/** Pages that only the test build has. */
export const testRoutes: Routes = [
  {
    path: 'showcase/tower-demo',
    loadComponent: () =>
      import('#pages/tower-demo/tower.component').then((file) => file.TowerComponent),
  },
  {
    path: 'showcase/widgets',
    loadComponent: () =>
      import('#shared/showcase/showcase.component').then((file) => file.ShowcaseComponent),
  },
];
