import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { delayWhen, filter } from 'rxjs';
import { RoutePaths as Path } from '#core/constants/route-paths';
import { isAddressOf } from '#core/functions/routes';
import { Overlays } from '#core/platform/overlays';
import { untilIdle } from '#core/platform/until-idle';
import { GlobalService } from '#core/state/global.service';

const PROJECT = `${Path.PROJECT_DETAIL}/:id`;
const LEAD = `${Path.LEAD_DETAIL}/:id`;
const BOOKING = `${Path.BOOKING_DETAIL_VIEW}/:bookingId`;

/** The pages that a user is likely to open from a page, by their routes. */
const likelyNext: Readonly<Record<string, readonly string[]>> = {
  [Path.LOGIN]: [Path.DASHBOARD, Path.PROJECT_LIST],
  [Path.DASHBOARD]: [Path.LEAD_LIST, LEAD, Path.PROJECT_LIST, Path.OVERDUE_TASKS],
  [Path.PROJECT_LIST]: [PROJECT, Path.ESALES_FILTER, Path.PROJECT_SEARCH],
  [Path.MARKETPLACE_LIST]: [PROJECT, Path.ESALES_FILTER, Path.PROJECT_SEARCH],
  [PROJECT]: [
    Path.SITE_STACK_PLAN,
    Path.UNIT_LISTING,
    Path.GALLERY,
    Path.FILE_VIEWER,
    Path.E_SIGNIN_FORM,
  ],
  [Path.SITE_STACK_PLAN]: [Path.STACK_PLAN, Path.SITEPLAN],
  [Path.STACK_PLAN]: [Path.UNIT_DETAILS],
  [Path.SITEPLAN]: [Path.UNIT_DETAILS],
  [Path.UNIT_LISTING]: [Path.UNIT_DETAILS],
  [Path.UNIT_DETAILS]: [
    Path.BOOKING_DETAIL,
    Path.CALCULATOR,
    Path.UNIT_INTEREST_FORM,
    BOOKING,
    Path.E_SIGNIN_FORM,
  ],
  [Path.UNIT_INTEREST_FORM]: [`${Path.UNIT_INTEREST_VIEW}/:unitInterestId`],
  [Path.BALLOTS]: [Path.BALLOT_FORM],
  [Path.APPROVAL]: [BOOKING],
  [Path.MY_TRANSACTION]: [BOOKING],
  [Path.BOOKING_SEARCH]: [Path.BOOKING_SEARCH_DETAIL],
  [Path.LEAD_LIST]: [LEAD, Path.LEAD_CREATE],
  [Path.OVERDUE_TASKS]: [LEAD],
  [Path.NOTFICIATIONS_LIST]: [Path.NOTIFICATIONS_DETAIL, LEAD],
  [Path.EMAIL_CREATE]: [Path.EMAIL_ATTACHMENT],
  [Path.SCHEDULE_REPORTS_LIST]: [Path.SCHEDULE_REPORTS_DETAIL],
  [Path.SALES_ALLPROJECTS]: [Path.SALES_SINGLE_PROJECT],
  [Path.INVENTORY_STATUS]: [`${Path.INVENTORY_STATUS_DETAIL}/:id`],
};

/** Fetches code before it is needed. */
@Injectable({ providedIn: 'root' })
export class Prefetch {
  private readonly router = inject(Router);
  private readonly overlays = inject(Overlays);
  private readonly globals = inject(GlobalService);

  /**
   * Fetches the code of the first page that exists, each given by its address or route. A failure shows when the page
   * is opened.
   */
  async page(...addresses: readonly string[]): Promise<void> {
    const [load] = addresses.flatMap(
      (address) =>
        this.router.config.find(({ path }) => path && isAddressOf(path, address))?.loadComponent ??
        [],
    );
    await Promise.allSettled([load?.()]);
  }

  /** Called once: from then on each page, when the browser is idle, fetches what is likely to follow it. */
  followPages(): void {
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        delayWhen(untilIdle),
      )
      .subscribe(() => this.fetchLikely());
  }

  private fetchLikely(): void {
    const route = this.router.routerState.snapshot.root.firstChild?.routeConfig?.path ?? '';
    // Without a network, neither the message about that nor the sign-in page after a sign-out could be loaded.
    void this.overlays.prefetch();
    if (this.globals.User) void this.page(Path.LOGIN);
    for (const next of likelyNext[route] ?? []) void this.page(next);
  }
}
