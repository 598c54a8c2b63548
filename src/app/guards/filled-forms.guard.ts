import { inject } from '@angular/core';
import type { CanDeactivateFn } from '@angular/router';
import { PageExit } from '#app/history/page-exit';
import { RoutePaths } from '#core/constants/route-paths';

/** Lets forms ask before a page change closes them. The end of a session doesn't wait for an answer. */
export const filledFormsGuard: CanDeactivateFn<unknown> = (_page, _route, _state, next) =>
  next.url.startsWith(`/${RoutePaths.LOGIN}`) || inject(PageExit).mayLeadTo(next.url);
