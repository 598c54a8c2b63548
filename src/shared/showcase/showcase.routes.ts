import type { Routes } from '@angular/router';

/** One page for each group of widgets. */
export const showcaseRoutes: Routes = [
  {
    path: 'ui',
    loadComponent: () => import('./ui.showcase').then((file) => file.UiShowcaseComponent),
  },
  {
    path: 'charts',
    loadComponent: () => import('./charts.showcase').then((file) => file.ChartsShowcaseComponent),
  },
  {
    path: 'pickers',
    loadComponent: () => import('./pickers.showcase').then((file) => file.PickersShowcaseComponent),
  },
  {
    path: 'fields',
    loadComponent: () => import('./fields.showcase').then((file) => file.FieldsShowcaseComponent),
  },
  {
    path: 'filter',
    loadComponent: () => import('./filter.showcase').then((file) => file.FilterShowcaseComponent),
  },
];
