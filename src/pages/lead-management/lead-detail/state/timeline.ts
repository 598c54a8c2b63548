import { computed, inject, Injectable } from '@angular/core';
import { LeadService } from '#domain/leads/lead.service';
import { type ListPage, PagedList } from '#shared/page/paged-list';
import { OpenLead } from './open-lead';
import { GroupKey, groupsOf, hasKey, type LoadedGroup, mergeEvents } from './task-groups';

const isDay = (group: LoadedGroup) => hasKey(group, GroupKey.DAY);

/** What has happened with the lead, day by day, loaded page by page. */
@Injectable()
export class Timeline {
  private readonly open = inject(OpenLead);
  private readonly leads = inject(LeadService);

  readonly groups = new PagedList<LoadedGroup>((index) => this.fetch(index), {
    merge: mergeEvents,
    loader: true,
    onError: (error) => this.open.toastRefusal(error),
  });

  readonly days = computed(() => this.groups.shown().filter(isDay));
  /** The same person's earlier enquiries; undefined when there are none. */
  readonly previousInterest = computed(() =>
    this.groups
      .shown()
      .find((group) => hasKey(group, GroupKey.PREVIOUS_INTEREST) && group.Tasks.length),
  );

  /** Starts again at the first page. */
  reload(): void {
    void this.groups.refresh();
  }

  private async fetch(PageIndex: number): Promise<ListPage<LoadedGroup>> {
    const reply = await this.leads.getTaskList({
      Filter: { LifeCycleEvents: true, PageIndex },
      BuyerId: this.open.id,
      ProjectId: this.open.lead()?.PropertyId,
    });
    const items = groupsOf(reply);
    // The service sends no total: a later page without a day is the end.
    return { items, isLast: PageIndex === 1 ? !items.length : !items.some(isDay) };
  }
}
