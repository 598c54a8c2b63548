import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { AnnouncementService } from '#core/announcements/announcement.service';
import { NoticeTab } from '#core/announcements/notification-groupings';
import { FilterCategory } from '#core/constants/lead-codes';
import { ListType } from '#core/constants/list-codes';
import { NotificationTab, NotificationView } from '#core/constants/notification-codes';
import { NavigationSource } from '#core/constants/route-paths';
import { withCount } from '#core/functions/texts';
import type { NamedNotice } from '#core/models/notice';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { FilterService } from '#domain/leads/filter.service';
import { ProjectService } from '#domain/projects/project.service';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { onNewDay } from '#shared/page/new-day';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { NvFilterButtonComponent } from '#shared/ui/filter-button/filter-button.component';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import {
  NvTabButtonsComponent,
  type TabButton,
} from '#shared/ui/tab-buttons/tab-buttons.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { noticeTextLink } from '../notification-links';
import { FilterHelperService } from './filter-helper.service';
import { ListedNotices } from './listed-notices';
import { NoticeCardComponent } from './notice-card/notice-card.component';
import { groupOf } from './unread-counts';

const groupTitles = [
  ['today', 'txt_Today'],
  ['earlier', 'lbl_Earlier'],
] as const;

/** The user's alerts and announcements, of today and earlier. */
@Component({
  selector: 'app-notifications',
  imports: [
    PAGE_FRAME,
    IonButtons,
    IonMenuButton,
    MoreCardsComponent,
    NoticeCardComponent,
    NvFilterButtonComponent,
    NvRefresherComponent,
    NvTabButtonsComponent,
    NvZeroStateComponent,
  ],
  templateUrl: './notifications.page.html',
  styleUrl: './notifications.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotificationsPage {
  private readonly announcements = inject(AnnouncementService);
  private readonly filterHelper = inject(FilterHelperService);
  private readonly filters = inject(FilterService);
  private readonly projects = inject(ProjectService);
  private readonly router = inject(Router);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();

  protected readonly notices = new ListedNotices();
  protected readonly showsTabs = !inject(Rights).isProspect();
  private readonly isAlerts = computed(() => this.notices.selectedTab() === NoticeTab.ALERTS);

  protected readonly tabData = computed((): TabButton[] => {
    const unread = this.notices.unread();
    const alerts = {
      key: NotificationTab.ALERTS,
      value: withCount(this.text('lbl_Alerts'), unread.alerts),
      selected: this.isAlerts(),
    };
    const announcements = {
      key: NotificationTab.ANNOUNCEMENTS,
      value: withCount(this.text('lbl_Announcements'), unread.announcements, ''),
      selected: !this.isAlerts(),
    };
    return this.notices.hasAlerts ? [alerts, announcements] : [announcements];
  });
  protected readonly groups = computed(() =>
    groupTitles
      .map(([name, title]) => ({
        name,
        title: withCount(this.text(title), this.notices.unread()[name]),
        notices: this.notices.list.shown().filter((notice) => groupOf(notice) === name),
      }))
      .filter(({ notices }) => notices.length),
  );
  protected readonly filterApplied = computed(() => this.notices.filterData()?.isFilterApplied());
  protected readonly zeroStateData = computed(() => ({
    titleIcon: 'owicon-notification-o',
    title: this.text(this.isAlerts() ? 'lbl_NoAlerts' : 'lbl_NoAnnouncements'),
  }));

  constructor() {
    addBreadcrumb('lbl_Notifications');
    void this.notices.getNotifications();
    onNewDay(() => this.notices.refresh());
    // The projects are kept, so that the filter opens at once.
    void this.emptyFilter();
    this.filterHelper.onFilterApplied
      .pipe(takeUntilDestroyed())
      .subscribe((filter) => this.notices.applyFilter(filter));
  }

  protected onTabChanged({ key }: TabButton): void {
    const isAlerts = key === NotificationTab.ALERTS;
    this.notices.selectTab(isAlerts ? NoticeTab.ALERTS : NoticeTab.ANNOUNCEMENTS);
    this.reportView();
  }

  protected async doRefresh(event: RefresherCustomEvent): Promise<void> {
    this.reportView();
    await this.notices.refresh();
    await event.target.complete();
  }

  protected async gotoFilterCategory(): Promise<void> {
    const filter = this.notices.filterData() ?? (await this.emptyFilter());
    await this.filterHelper.gotoFilterCategory(filter, ListType.SINGLE, true);
  }

  protected gotoDetailPage(notice: NamedNotice): void {
    void this.announcements.openNotice(notice);
    this.notices.markReadLocally(notice);
  }

  protected showWholeText(notice: NamedNotice): void {
    this.notices.markReadLocally(notice);
    const state = { msg: notice.Message, createdDate: notice.CreateDateTime };
    void this.navigator.open(noticeTextLink, state);
  }

  private emptyFilter() {
    return this.filters.getFilterData([FilterCategory.PROJECT]);
  }

  private reportView(): void {
    const key = this.isAlerts() ? NotificationView.ALERT_VIEW : NotificationView.ANNOUNCEMENTS_VIEW;
    this.projects.createGA(NavigationSource.EMPTY, key, this.router.url);
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
