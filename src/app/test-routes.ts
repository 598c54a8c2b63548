import type { Routes } from '@angular/router';

/** Pages that only browser tests open: the build for tests replaces this file with another one. */
export const testRoutes: Routes = [];
