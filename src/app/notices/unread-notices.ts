import { computed, inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { BackgroundRequest } from '#core/account/background-request';
import { AnnouncementService } from '#core/announcements/announcement.service';
import { ResponseCode } from '#core/constants/response-code';
import { succeeds } from '#core/functions/promises';
import { answered, hasCode } from '#core/functions/reply-codes';
import type { NamedNotice, Notice } from '#core/models/notice';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { load } from '#shared/page/load';

/** A notice as the pull-down lists it. */
export interface ListedNotice extends NamedNotice {
  firstLevelName: string;
}

const SHOWN = 3;

/** How many notices wait to be read, and the newest of them. */
@Injectable({ providedIn: 'root' })
export class UnreadNotices {
  private readonly announcements = inject(AnnouncementService);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly count = signal(0);
  private readonly newest = load(() => this.fetchNewest());
  private readonly counting = new BackgroundRequest(
    () => this.announcements.getNotificationCount(),
    (reply) => {
      if (hasCode(reply, ResponseCode.PASS)) this.count.set(reply.TotalUnReadAnnouncements ?? 0);
    },
  );

  readonly notificaitionCount = this.count.asReadonly();
  /** They stay while they are loaded again, and when that fails. */
  readonly unReadNotifications = computed(() => this.newest.value() ?? []);
  readonly loading = this.newest.isLoading;
  readonly failed = this.newest.failed;

  /** Prospects and users of the agent portal get no notices. */
  async getUnreadAnnouncementCount(): Promise<void> {
    if (this.globals.fromPelwick || this.rights.isProspect()) return this.count.set(0);
    await this.counting.send();
  }

  /** Reads the newest notices. */
  async getTopUnreadNotifications(): Promise<void> {
    await this.newest.run();
  }

  /** Opens what the notice leads to, or shows its text, and marks it as read. */
  async onNotificaticationItemClick(notice: ListedNotice): Promise<void> {
    const { Id } = notice;
    void this.announcements.openNotice(notice);
    if (this.rights.isProspect() || Id === undefined) return;
    const request = this.announcements.readAnnouncements({ ReadAnnouncements: [Id] });
    await succeeds(firstValueFrom(request));
  }

  /** Drops the notices of the user who has signed out. */
  clear(): void {
    this.count.set(0);
    this.newest.reset();
  }

  private async fetchNewest(): Promise<ListedNotice[]> {
    const page = { Filter: { PageIndex: 1, PageSize: SHOWN } };
    const reply = answered(
      await firstValueFrom(this.announcements.getAnnouncements(page)),
      'PushMessages',
    );
    return (reply.PushMessages ?? []).map((notice) => this.listed(notice));
  }

  private listed(notice: Notice): ListedNotice {
    return {
      ...notice,
      firstLevelName: this.announcements.getFirstLevelGroupingName(notice.FirstLevelGrouping),
      secondLevelName: this.announcements.getSecondLevelGroupingName(notice.SecondLevelGrouping),
    };
  }
}

/** A count as small badges show it. */
export function upToNine(count: number): string {
  return count > 9 ? '9+' : String(count);
}
