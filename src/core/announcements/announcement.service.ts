import { inject, Injectable, signal } from '@angular/core';
import type { NavigationExtras } from '@angular/router';
import { type Observable, Subject, tap } from 'rxjs';
import { NotificationEndpoints } from '#core/constants/endpoints/notification-endpoints';
import { CheckInKind } from '#core/constants/user-codes';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import { HttpService } from '#core/http/http.service';
import type { Id } from '#core/models/id';
import type { AnnouncementsReply, NamedNotice, Notice } from '#core/models/notice';
import type { ServiceResponse } from '#core/models/service-response';
import type { UserProfile } from '#core/models/user-record';
import { PageNavigator } from '#core/navigation/page-navigator';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { Stored } from '#core/state/store-table';
import { TranslationService } from '#core/translation/translation.service';
import { deepLinkTarget } from './deep-link';
import {
  firstLevelKeys,
  type NotificationGrouping,
  secondLevelKeys,
} from './notification-groupings';

/** Notices, check-in and the lead queue; opens the screen that a notice leads to. */
@Injectable({ providedIn: 'root' })
export class AnnouncementService {
  private readonly http = inject(HttpService);
  private readonly global = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly translation = inject(TranslationService);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly navigator = inject(PageNavigator);
  private readonly groupings = signal<readonly NotificationGrouping[]>([]);
  private readonly marked = new Subject<unknown>();

  /** The service has marked notices as read. */
  readonly noticesRead: Observable<unknown> = this.marked.asObservable();

  /** The kinds of notices, named in the language of the last `setSecondLevelGroupings`. */
  get secondLevelGroupings(): readonly NotificationGrouping[] {
    return this.groupings();
  }

  /** A page of notices, by the caller's filter. */
  getAnnouncements(body: object): Observable<AnnouncementsReply> {
    return this.http.postRequest(NotificationEndpoints.ENDPOINT_GET_ANNOUNCEMENTS, body);
  }

  /** Marks single notices as read. */
  readAnnouncements(body: { ReadAnnouncements: Id[] }): Observable<ServiceResponse> {
    return this.mark(NotificationEndpoints.READ_ANNOUNCEMENTS, body);
  }

  /** Marks all notices of a tab as read. */
  markAllRead(body: { FirstLevelGrouping: Id }): Observable<ServiceResponse> {
    return this.mark(NotificationEndpoints.ENDPOINT_MARKALLREAD, body);
  }

  /** Puts the user online or offline. */
  checkInOut(kind: CheckInKind): Promise<ServiceResponse> {
    return this.http.postRequestPromise(
      kind === CheckInKind.IN
        ? NotificationEndpoints.ENDPOINT_CHECK_IN
        : NotificationEndpoints.ENDPOINT_CHECK_OUT,
    );
  }

  /** Whether the user is online; the first entry is the user's own profile. */
  isOnline(): Promise<ServiceResponse & { AgentLists?: UserProfile[] }> {
    return this.http.postRequestPromise(NotificationEndpoints.ENDPOINT_IS_ONLINE);
  }

  /** How many notices are unread. */
  getNotificationCount(): Promise<ServiceResponse & { TotalUnReadAnnouncements?: number }> {
    return this.http.postRequestPromise(NotificationEndpoints.ENDPOINT_UNREAD_ANNOUNCEMENT_COUNT);
  }

  /** The user's position in the queues for new leads. */
  getAllQueueStatus<T extends ServiceResponse>(body: object): Promise<T> {
    return this.http.postRequestPromise<T>(NotificationEndpoints.ENDPOINT_QUEUE_STATUS, body);
  }

  /** @deprecated Read `Stored.lastDateSync`. */
  getLastDateSync(): Promise<string | number | undefined> {
    return this.global.dbget(Stored.lastDateSync);
  }

  /** Names the kinds of notices in the current language. */
  setSecondLevelGroupings(): void {
    this.groupings.set(
      secondLevelKeys.map((kind) => ({ ...kind, name: this.translation.translate(kind.name) })),
    );
  }

  /** Name of a tab of the notification centre. */
  getFirstLevelGroupingName(id?: Id): string {
    const key = firstLevelKeys[Number(id)];
    return key ? this.translation.translate(key) : '';
  }

  /** Name of a kind of notices. */
  getSecondLevelGroupingName(id?: Id): string {
    return this.groupings().find((kind) => sameId(kind.id, id))?.name ?? '';
  }

  /** @deprecated `deepLinkTarget` restricts the lead list that a notice opens. */
  includeNonTerminalStages(navigation: NavigationExtras): void {
    navigation.state = { ...navigation.state, stage: this.global.getStages() };
  }

  /** @deprecated `deepLinkTarget` restricts the lead list that a notice opens. */
  includeAgent(navigation: NavigationExtras): void {
    if (this.rights.isManager())
      navigation.state = { ...navigation.state, agent: [this.global.UserProfile?.Id] };
  }

  /** Opens the screen that a notice leads to, or else shows its text. */
  openNotice(notice: NamedNotice): Promise<void> {
    const { Route, RouteParam, MessageType } = notice;
    return Route
      ? this.doDeepLinking(Route, RouteParam, MessageType, notice)
      : this.alerts.showAlertAsync(notice.secondLevelName, notice.Message ?? '');
  }

  /** Opens the screen that a notice names; does nothing when it names none. */
  async doDeepLinking(
    routeKey?: string,
    parameter?: string,
    messageType?: Id,
    notice?: Notice,
  ): Promise<void> {
    const link = { routeKey, parameter, messageType, notice };
    const target = deepLinkTarget(link, this.global.getStages());
    if (!target) return;
    if (target.preFilter) this.events.setReloadLeadList(target.preFilter);
    await this.navigator.open(target.link, target.state);
  }

  private mark(endpoint: string, body: object): Observable<ServiceResponse> {
    const request = this.http.postRequest<ServiceResponse>(endpoint, body);
    return request.pipe(tap((reply) => this.marked.next(reply)));
  }
}
