import { effect, inject, Injectable, Injector, untracked } from '@angular/core';
import { merge, NEVER, Observable, Subject } from 'rxjs';
import type { LeadOfferAction } from '#core/constants/lead-codes';
import type { CheckInKind, UserRole } from '#core/constants/user-codes';
import { reactiveFields } from '#core/functions/reactive-fields';
import type { BookingChange } from '#core/models/booking-change';
import type { BreadCrumb } from '#core/models/bread-crumb';
import type { ChangedLeads } from '#core/models/changed-leads';
import type { Id } from '#core/models/id';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import type { LeadOffer } from '#core/models/lead-offer';
import type { Notice } from '#core/models/notice';
import { countdown } from './lead-offer-countdown';
import { PageBars } from './page-bars';

/** What pages leave for each other to read when they are shown again. */
interface SharedFields {
  leadOffered: LeadOffer | null;
  /** The project chosen in the lead form. */
  currentSelectedProjId: Id | null;
}

const startValues = (): SharedFields => ({
  leadOffered: null,
  currentSelectedProjId: null,
});

/**
 * The event bus between screens and services that don't know each other. Subscribers get only what is sent while they
 * are subscribed.
 */
@Injectable({ providedIn: 'root' })
export class CommunicationService extends reactiveFields(startValues) {
  private readonly injector = inject(Injector);
  private readonly bars = inject(PageBars);
  private readonly languageChanged = new Subject<unknown>();
  private readonly roleChanged = new Subject<UserRole>();
  private readonly actionTakenOnOfferLeads = new Subject<LeadOfferAction>();
  private readonly reloadLeadList = new Subject<LeadListNavState | null>();
  private readonly localNotification = new Subject<Notice>();
  private readonly leadOfferedEvent = new Subject<LeadOffer | null>();
  private readonly userCheckInOrOut = new Subject<CheckInKind>();
  private readonly authFail = new Subject<void>();
  private readonly refreshLeadsOffered = new Subject<void>();
  private readonly bookingChange = new Subject<BookingChange>();
  private readonly interestChange = new Subject<Id[]>();
  private readonly unitStatusChange = new Subject<void>();
  private readonly leadsChange = new Subject<ChangedLeads>();
  private readonly sideBarExpanded = new Subject<boolean>();
  private readonly currentSelectedProjIdEvent = new Subject<Id | null>();

  /** The running countdown of the lead offer; each subscriber gets a timer of its own. */
  leadOfferTimer: Observable<string> = NEVER;

  /** @deprecated Nothing listens: the templates follow the language by themselves. */
  setLanguageChanged(language?: unknown): void {
    this.languageChanged.next(language);
  }
  /** @deprecated It never emits: the templates follow the language by themselves. */
  isLanguageChanged(): Observable<unknown> {
    return this.languageChanged.asObservable();
  }

  setRoleChanged(role: UserRole): void {
    this.roleChanged.next(role);
  }
  /** @deprecated Use `Rights.isManager`. */
  isRoleChanged(): Observable<UserRole> {
    return this.roleChanged.asObservable();
  }

  /** An offered lead was accepted or rejected. */
  setActionTakenOnOfferLeads(action: LeadOfferAction): void {
    this.actionTakenOnOfferLeads.next(action);
  }
  isActionTakenOnOfferLeads(): Observable<LeadOfferAction> {
    return this.actionTakenOnOfferLeads.asObservable();
  }

  /** @deprecated Pages use `withoutOfferBubble`. */
  setHideOrShowPeristentNotification(show: boolean): void {
    this.bars.noOfferBubble.always.set(!show);
  }
  /** @deprecated Use `PageBars.noOfferBubble`. */
  hideOrShowPeristentNotification(): Observable<boolean> {
    return this.follow(() => !this.bars.noOfferBubble.isAsked());
  }

  /** Reloads the open lead list with a filter; without one the list has taken it. */
  setReloadLeadList(filter: LeadListNavState | null = null): void {
    this.reloadLeadList.next(filter);
  }
  onReloadLeadList(): Observable<LeadListNavState | null> {
    return this.reloadLeadList.asObservable();
  }

  /** A push message came while the app was in front. */
  showLocalNotification(message: Notice): void {
    this.localNotification.next(message);
  }
  onLocalNotification(): Observable<Notice> {
    return this.localNotification.asObservable();
  }

  setLeadOffered(offer: LeadOffer): void {
    this.leadOffered = offer;
    this.leadOfferedEvent.next(offer);
  }
  clearLeadOffered(): void {
    this.leadOfferedEvent.next(null);
    this.leadOffered = null;
  }
  getLeadOffered(): LeadOffer | null {
    return this.leadOffered;
  }
  onLeadOffered(): Observable<LeadOffer | null> {
    return this.leadOfferedEvent.asObservable();
  }

  /** Starts the countdown of a lead offer; existing subscribers keep the old one. */
  setLeadOfferTimer(minutes: number): void {
    this.leadOfferTimer = countdown(minutes);
  }

  setCheckInOut(kind: CheckInKind): void {
    this.userCheckInOrOut.next(kind);
  }
  onCheckInOut(): Observable<CheckInKind> {
    return this.userCheckInOrOut.asObservable();
  }

  /** The web service no longer knows the sign-in. */
  setAuthFail(): void {
    this.authFail.next();
  }
  onAuthFail(): Observable<void> {
    return this.authFail.asObservable();
  }

  setRefreshLeadsOffered(): void {
    this.refreshLeadsOffered.next();
  }
  onRefreshLeadsOffered(): Observable<void> {
    return this.refreshLeadsOffered.asObservable();
  }

  setBookingChanged(change: BookingChange): void {
    this.bookingChange.next(change);
  }
  onBookingChanged(): Observable<BookingChange> {
    return this.bookingChange.asObservable();
  }

  /** Interest in these units changed; an empty list: reload everything. */
  setInterestChanged(unitIds: Id[]): void {
    this.interestChange.next(unitIds);
  }
  onInterestChanged(): Observable<Id[]> {
    return this.interestChange.asObservable();
  }

  /** The user has held a unit, released it, or taken it off the market. */
  setUnitStatusChanged(): void {
    this.unitStatusChange.next();
  }
  onUnitStatusChanged(): Observable<void> {
    return this.unitStatusChange.asObservable();
  }

  /** The user has booked, held or released a unit. */
  onAvailabilityChanged(): Observable<unknown> {
    return merge(this.bookingChange, this.unitStatusChange);
  }

  /**
   * These leads, or their tasks, were changed; an empty list: leads were added or deleted.
   *
   * @param shownOn The calling page's element, when that page needs no reload.
   */
  setLeadsChanged(leadIds: readonly Id[], shownOn?: HTMLElement): void {
    this.leadsChange.next({ leadIds, shownOn });
  }
  /** Pages about leads listen by `followLeads`. */
  onLeadsChanged(): Observable<ChangedLeads> {
    return this.leadsChange.asObservable();
  }
  /** `setLeadsChanged` for one lead; an empty text: leads were added or deleted. */
  setLeadListUpdated(leadId: Id): void {
    this.setLeadsChanged(leadId === '' ? [] : [leadId]);
  }
  /** @deprecated Use `setLeadListUpdated`: lists and lead pages get every change. */
  setLeadDetailUpdated(leadId: Id): void {
    this.setLeadListUpdated(leadId);
  }

  // `PageBars` keeps what pages want of the bars around them; these methods only call it. Pages themselves ask through
  // `shared/page`.
  setFullscreenView(fullScreen: boolean): void {
    this.bars.fullScreen.always.set(fullScreen);
  }
  onFullscreenView(): Observable<boolean> {
    return this.follow(this.bars.fullScreen.isAsked);
  }

  /** Adds a page to the breadcrumbs and gives the id by which the page removes itself; without a name the entry is hidden. */
  addBreadCrumb(name?: string): string {
    return this.bars.addBreadCrumb(name);
  }
  removeBreadCrumb(id: string): void {
    this.bars.removeBreadCrumb(id);
  }
  /** Emits a new entry of the breadcrumbs, or only the id of one that is removed. */
  onBreadCrumbChanged(): Observable<Partial<BreadCrumb>> {
    return this.bars.breadCrumbChange.asObservable();
  }

  showBreadCrumb(show: boolean): void {
    this.bars.ownBreadCrumbs.always.set(!show);
  }
  onBreadCrumbVisiblityChanged(): Observable<boolean> {
    return this.follow(() => !this.bars.ownBreadCrumbs.isAsked());
  }

  setSidebarExpanded(expanded: boolean): void {
    this.sideBarExpanded.next(expanded);
  }
  onSidebarExpanded(): Observable<boolean> {
    return this.sideBarExpanded.asObservable();
  }

  /** The lead form's project was chosen. */
  setCurrentSelectedProjId(projectId: Id): void {
    this.currentSelectedProjId = projectId;
    this.currentSelectedProjIdEvent.next(projectId);
  }
  clearsetCurrentSelectedProjId(): void {
    this.currentSelectedProjIdEvent.next(null);
    this.currentSelectedProjId = null;
  }
  getCurrentSelectedProjId(): Id | null {
    return this.currentSelectedProjId;
  }
  onLeadFormProjectUpdate(): Observable<Id | null> {
    return this.currentSelectedProjIdEvent.asObservable();
  }

  /** Emits a state as it is now, and each time that it changes. */
  private follow<T>(state: () => T): Observable<T> {
    return new Observable((listener) => {
      const watch = effect(
        () => {
          const value = state();
          untracked(() => listener.next(value));
        },
        { injector: this.injector },
      );
      return () => watch.destroy();
    });
  }
}
