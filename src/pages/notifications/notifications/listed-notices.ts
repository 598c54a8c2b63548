import { computed, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AnnouncementService } from '#core/announcements/announcement.service';
import { NoticeTab } from '#core/announcements/notification-groupings';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import { succeeds } from '#core/functions/promises';
import { answered, hasCode, RefusedError } from '#core/functions/reply-codes';
import type { NamedNotice } from '#core/models/notice';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { FilterModel } from '#domain/leads/filter-model';
import { appendNew, type ListPage, PagedList } from '#shared/page/paged-list';
import { send } from '#shared/page/send';
import { afterReading, countsOf, NONE_UNREAD, type UnreadCounts } from './unread-counts';

const PAGE_SIZE = 10;

interface NoticePage extends ListPage<NamedNotice> {
  counts: UnreadCounts;
}

/** The notices of the selected tab, chip and project, with their read marks. Create it in an injection context. */
export class ListedNotices {
  private readonly announcements = inject(AnnouncementService);
  private readonly alerts = inject(NotificationService);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly groupings = this.rights.isProspect()
    ? []
    : this.announcements.secondLevelGroupings;

  /** Alerts are about leads, so only those who work with leads have them. */
  readonly hasAlerts = !!this.globals.orgSettings.ShowCRM && !this.rights.isProspect();

  private readonly tab = signal(this.hasAlerts ? NoticeTab.ALERTS : NoticeTab.ANNOUNCEMENTS);
  private readonly chip = signal<number | undefined>(undefined);
  private readonly filter = signal<FilterModel | undefined>(undefined);
  private readonly counts = signal(NONE_UNREAD);
  private showsLoader = true;

  readonly selectedTab = this.tab.asReadonly();
  /** The id of the selected chip. */
  readonly selectedFilter = this.chip.asReadonly();
  /** The filter that the user applied, if any. */
  readonly filterData = this.filter.asReadonly();
  readonly unread = this.counts.asReadonly();
  readonly chips = computed(() => this.groupings.filter((one) => one.enabledForTab === this.tab()));

  readonly list = new PagedList<NamedNotice, NoticePage>((index) => this.fetchPage(index), {
    loader: () => this.showsLoader,
    merge: appendNew,
    onLoaded: ({ counts }, index) => index === 1 && this.counts.set(counts),
    onError: (error) => this.tellFailure(error),
  });

  /** Marks the whole tab as read, and reloads it. */
  readonly markAllAsRead = send(
    () => firstValueFrom(this.announcements.markAllRead({ FirstLevelGrouping: this.tab() })),
    {
      onReply: ({ Error: error }) =>
        error ? this.alerts.showError(error.Message) : this.refresh(),
    },
  );

  /** Starts at the first page, under the loader. */
  getNotifications(): Promise<boolean> {
    this.showsLoader = true;
    this.list.reset();
    return this.list.reload();
  }

  /** Loads the same notices again, without the loader. They stay when that fails. */
  refresh(): Promise<boolean> {
    this.showsLoader = false;
    return this.list.refresh();
  }

  /** Lists another tab, without a chip. */
  selectTab(tab: NoticeTab): void {
    this.tab.set(tab);
    this.chip.set(undefined);
    void this.getNotifications();
  }

  /** Narrows the tab to one kind of notices, or widens it again. */
  toggleChip(id: number): void {
    this.chip.update((selected) => (selected === id ? undefined : id));
    void this.getNotifications();
  }

  applyFilter(filter: FilterModel): void {
    this.filter.set(filter);
    void this.getNotifications();
  }

  /** Marks a notice as read immediately, even if the request fails. */
  markReadLocally(notice: NamedNotice): void {
    const { Id } = notice;
    const isIt = (other: NamedNotice) => sameId(other.Id, Id) && !other.wasRead;
    if (Id === undefined || !this.list.shown().some(isIt)) return;
    this.list.update((all) => all.map((one) => (isIt(one) ? { ...one, wasRead: true } : one)));
    this.counts.update((counts) => afterReading(counts, notice, this.tab()));
    if (this.rights.isProspect()) return;
    const request = this.announcements.readAnnouncements({ ReadAnnouncements: [Id] });
    void succeeds(firstValueFrom(request));
  }

  private async fetchPage(PageIndex: number): Promise<NoticePage> {
    const tab = this.tab();
    const Filter = {
      ...(this.filter() ?? new FilterModel()).getSelectedFilter(),
      FirstLevelGrouping: tab,
      SecondLevelGrouping: this.chip(),
      PageIndex,
      PageSize: PAGE_SIZE,
    };
    const reply = answered(
      await firstValueFrom(this.announcements.getAnnouncements({ Filter })),
      'PushMessages',
    );
    if (reply.Error && !hasCode(reply, ResponseCode.ZERO_STATE)) throw new RefusedError(reply);
    const items = (reply.PushMessages ?? []).map((notice) => ({
      ...notice,
      secondLevelName:
        this.groupings.find(({ id }) => sameId(id, notice.SecondLevelGrouping))?.name ?? '',
    }));
    return { items, isLast: items.length < PAGE_SIZE, counts: countsOf(reply, tab) };
  }

  /** A refusal raises no alert: the end of the list offers to load it again. */
  private tellFailure(error: unknown): void {
    if (error instanceof RefusedError) return;
    void this.alerts.showRequestError();
  }
}
