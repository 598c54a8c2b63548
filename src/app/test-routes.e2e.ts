import type { Routes } from '@angular/router';

/** The widgets of the app, each in its main states. */
export const testRoutes: Routes = [
  {
    path: 'showcase/tower-demo',
    loadComponent: () =>
      import('../pages/tower-demo/tower.component').then((file) => file.TowerComponent),
  },
  {
    path: 'showcase',
    loadChildren: () =>
      import('../shared/showcase/showcase.routes').then((file) => file.showcaseRoutes),
  },
];
