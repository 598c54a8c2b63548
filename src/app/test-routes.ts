import type { Routes } from '@angular/router';

/** Pages that only browser tests open: the build for tests puts another file in the place of this one. */
export const testRoutes: Routes = [];
