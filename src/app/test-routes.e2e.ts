import type { Routes } from '@angular/router';

/** The widgets of the app, each in its main states. */
export const testRoutes: Routes = [
  {
    path: 'showcase',
    loadChildren: () =>
      import('../shared/showcase/showcase.routes').then((file) => file.showcaseRoutes),
  },
];
