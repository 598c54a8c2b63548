import { Location } from '@angular/common';
import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { filter, firstValueFrom, Subject } from 'rxjs';
import { BookingAction } from '#core/constants/booking-codes';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import { sameMeaning } from '#core/functions/same-data';
import type { BookingChange } from '#core/models/booking-change';
import { hasEarlierPage } from '#core/navigation/history-position';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import type { BookingDetailObject, BookingDetails } from '#domain/bookings/booking-details';
import { bookingState } from '#domain/bookings/booking-state';
import { bookingDateLabels } from '#domain/bookings/date-labels';
import { Money } from '#domain/pricing/money';
import { pageProject } from '#domain/projects/selection/page-project';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { load } from '#shared/page/load';
import { pageNavigator } from '#shared/page/page-navigator';
import { stillAsShown } from '#shared/page/still-as-shown';
import { isCovered, reloadOnChange, whileShown } from '#shared/page/while-shown';
import type { BookingFacts } from './booking-facts';
import {
  BookingFinder,
  BookingNotFound,
  BookingNotShown,
  type FoundBooking,
} from './booking-finder';

/** The booking of a page's address. List it in the page's `providers`. */
@Injectable()
export class ShownBooking {
  private readonly finder = inject(BookingFinder);
  private readonly statuses = inject(UnitStatuses);
  private readonly globals = inject(GlobalService);
  private readonly texts = inject(OrganisationTexts);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly location = inject(Location);
  private readonly bookingId = inject(ActivatedRoute).snapshot.paramMap.get('bookingId');
  private readonly navigator = pageNavigator();
  private readonly ownProject = pageProject();
  private readonly own = signal<BookingDetailObject | undefined>(undefined);
  private readonly lookUp = load((id: string) => this.finder.find(id, this.project()), {
    loader: true,
    onLoaded: (found) => this.take(found),
    onError: (error) => this.fail(error),
  });
  /** Emits whether the newest look-up has found the booking. One that a newer has replaced never emits. */
  private readonly outcomes = new Subject<boolean>();
  private readonly isAsShown = stillAsShown();
  private leaving = false;
  /** The change that the page already handles, and so ignores when it is announced. */
  private followed?: BookingChange;
  /** The status has changed, and no reply shows that yet. */
  private isOutdated = false;

  /** Whether the page has left the screen. */
  readonly covered = isCovered();
  /** The reply with the changes that were made on the page; nothing before the first one. */
  readonly reply = this.own.asReadonly();
  readonly booking = computed(() => this.own()?.BookingDetails ?? undefined);
  readonly project = this.ownProject.record;
  /** As they came with the booking: a sync takes them away from the project. */
  readonly settings = computed(() => this.lookUp.value()?.project.BookingSetting ?? {});
  /** The unit's own name, such as "#05-11". */
  readonly unitName = computed(
    () => this.own()?.UnitDetail?.Fields?.find((field) => field.FieldName === 'Name')?.Value ?? '',
  );
  /** What the user decides on with most taps. */
  readonly state = computed(() => bookingState(this.booking()));
  /** The names of project and unit. */
  readonly title = computed(() =>
    [this.project()?.Name, this.unitName()].filter(Boolean).join(', '),
  );
  /** What the sections are drawn from; nothing for a short record, which has none. */
  readonly facts = computed((): BookingFacts | undefined => {
    const booking = this.booking();
    if (!booking || booking.IsLite) return undefined;
    const { translate } = this.translation;
    return {
      booking,
      translate,
      settings: this.settings(),
      money: Money.of(this.project() ?? {}, this.texts.culture()),
      datePattern: this.texts.datePattern,
      dateLabels: bookingDateLabels(this.statuses.list(), translate, { isQDR: this.globals.isQDR }),
    };
  });
  /** The buttons that the service offers. */
  readonly buttons = computed(() => (this.facts() && this.own()?.Buttons?.View) || []);

  /** The page is going back: it ignores further actions. */
  get isLeaving(): boolean {
    return this.leaving;
  }

  constructor() {
    const changes = this.events.onBookingChanged().pipe(filter((one) => one !== this.followed));
    reloadOnChange(changes, (noted) => {
      this.isOutdated ||= noted.some((change) => this.isCancellation(change));
      return this.loadBookingDetail();
    });
    whileShown(() => {
      // A first load that failed under another page couldn't go back, and would leave this one empty.
      if (this.isOutdated || (this.lookUp.failed() && !this.own())) void this.loadBookingDetail();
    });
    inject(DestroyRef).onDestroy(() => this.outcomes.complete());
    void this.statuses.load();
  }

  /**
   * Loads the booking. If that fails the page says why and goes back; a reload that finds none is silent, unless a tap
   * waits for it.
   */
  async loadBookingDetail(): Promise<void> {
    if (this.leaving) return;
    if (this.bookingId) await this.lookUp.run(this.bookingId);
    else this.giveUp('mesg_BookingIdRequired');
  }

  /**
   * Looks the booking up again: what is on screen may be an hour old. Resolves with whether it was found. If it is
   * gone, the page says so and goes back; without a reply it stays as it is. Other screens follow what is new.
   */
  async readAgain(): Promise<boolean> {
    const before = this.state();
    // A reload may replace this look-up, such as when a payment was found. Then the reply to the reload counts.
    const outcome = firstValueFrom(this.outcomes, { defaultValue: false });
    void this.lookUp.run(this.bookingId ?? '');
    const isFound = await outcome;
    if (this.leaving || !sameMeaning(before, this.state())) this.tellOthers(BookingAction.UPDATE);
    return isFound;
  }

  /**
   * Looks the booking up again before a tap acts on it. Resolves with whether it is still as the user has seen it; if
   * not, they are told.
   * @param pick Returns what they decide on, as it is shown now.
   * @param failure The key of what they are told without a reply, as if the tap's own request had failed.
   */
  isStill<Seen>(seen: Seen, pick: () => Seen, failure: string): Promise<boolean> {
    return this.isAsShown(seen, async () => {
      const isFound = await this.readAgain();
      if (this.leaving) return undefined;
      if (isFound) return pick();
      await this.alerts.showError(this.translation.translate(failure));
      return undefined;
    });
  }

  /** Lays new fields over the booking record. */
  changeBooking(changes: Partial<BookingDetails>): void {
    const booking = this.booking();
    if (booking) this.own.set({ ...this.own(), BookingDetails: { ...booking, ...changes } });
  }

  /** Tells all screens what was done to the booking. This page reloads too. */
  announce(type: BookingChange['type']): void {
    this.events.setBookingChanged(this.changeOf(type));
  }

  /** Tells the other screens that the booking's status was changed here. This page follows by `finish` or `readAgain`. */
  announceStep(type: BookingChange['type']): void {
    this.isOutdated = true;
    this.tellOthers(type);
  }

  /** Goes back after a change of status. A page that is covered, or has no earlier one, stays and reloads. */
  finish(): void {
    if (hasEarlierPage(this.location.getState())) this.leave();
    if (!this.covered()) void this.loadBookingDetail();
  }

  private take({ reply, project }: FoundBooking): void {
    this.isOutdated = false;
    this.ownProject.select(project);
    this.own.set(reply);
    this.outcomes.next(true);
  }

  private tellOthers(type: BookingChange['type']): void {
    this.followed = this.changeOf(type);
    this.events.setBookingChanged(this.followed);
  }

  /** The form above this page has found the booking cancelled. */
  private isCancellation({ type, unitId }: BookingChange): boolean {
    return type === BookingAction.CANCEL && sameId(unitId, this.own()?.UnitDetail?.Id);
  }

  private changeOf(type: BookingChange['type']): BookingChange {
    return { type, unitId: this.own()?.UnitDetail?.Id ?? '' };
  }

  private fail(error: unknown): void {
    const isGone = error instanceof BookingNotFound;
    const isForTap = this.outcomes.observed;
    if (!this.own() || (isGone && isForTap))
      this.giveUp(error instanceof BookingNotShown ? error.message : 'lbl_ErrorProcessingRequest');
    // A cancelled booking is no longer found: staying would show it as reserved, with all its buttons.
    else if (isGone && this.isOutdated) this.leave();
    this.outcomes.next(false);
  }

  private giveUp(text: string): void {
    if (this.covered()) return;
    void this.alerts.showError(this.translation.translate(text));
    this.leave();
  }

  private leave(): void {
    this.leaving = !this.covered();
    this.navigator.back();
  }
}
