import type { PageLink } from '#core/navigation/page-link';
import { pageState } from '#shared/page/page-state';

/** The state of a page behind `dashboardStateGuard`, which never opens without one. Call it in an injection context. */
export function givenState<State>(link: PageLink<State>): State {
  const state = pageState(link)();
  if (state === undefined) throw new Error(`The route "${link.path}" needs dashboardStateGuard.`);
  return state;
}
