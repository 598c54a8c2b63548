import { Location } from '@angular/common';
import { inject } from '@angular/core';
import { type CanDeactivateFn, Router } from '@angular/router';
import { RoutePaths } from '#core/constants/route-paths';
import { positionOf } from '#core/navigation/history-position';
import type { BookingDetailPage } from '#pages/esales/booking-detail/booking-detail.page';

/** Lets the booking form ask before it is left. The end of a session doesn't wait for an answer. */
export const bookingFormDeactivateGuard: CanDeactivateFn<BookingDetailPage> = (
  { exit },
  _route,
  _state,
  next,
) => {
  if (next.url.startsWith(`/${RoutePaths.LOGIN}`) || exit.canLeave()) return true;
  if (inject(Router).currentNavigation()?.trigger !== 'popstate') return exit.showConfirmToClose();

  // The browser has moved already, and a second Back during the question would lead further still. So the router
  // takes the move back first, and it is made again once the user agrees.
  const location = inject(Location);
  const position = () => positionOf(location.getState()) ?? 0;
  const wanted = position();
  const restored = location.subscribe(() => {
    restored.unsubscribe();
    void exit
      .showConfirmToClose()
      .then((leaves) => leaves && location.historyGo(wanted - position()));
  });
  return false;
};
