import {
  type Event as RouterEvent,
  NavigationCancel,
  NavigationEnd,
  NavigationError,
  NavigationSkipped,
  type Router,
} from '@angular/router';
import { filter, firstValueFrom } from 'rxjs';

/** Resolves when the next page change is over, with whether it succeeded: a form may have kept its own page open. */
export async function nextPageChange(router: Router): Promise<boolean> {
  const end = await firstValueFrom(router.events.pipe(filter(endsNavigation)));
  return end instanceof NavigationEnd;
}

function endsNavigation(event: RouterEvent): boolean {
  return [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped].some(
    (end) => event instanceof end,
  );
}
