import { computed, inject, Injectable, signal } from '@angular/core';
import type { SortOption } from '#core/models/filter';
import type { LeadListRequest } from '#domain/leads/lead-requests';
import { LeadService } from '#domain/leads/lead.service';

/** What the sort bar shows while no options are stored; it is never sent. */
const LAST_UPDATED: SortOption = { Name: 'Last Updated', Field: '', Order: 'DESC' };

/** The order of the page's leads, among the organisation's stored options. */
@Injectable()
export class LeadSort {
  private readonly stored = inject(LeadService).getSortOrder('LeadListing');
  private readonly sortList = signal<readonly SortOption[]>([]);
  private readonly chosen = signal<SortOption | undefined>(undefined);
  private reading = this.read('list');

  /** The options as the sort bar takes them: the one in force is their default. */
  readonly sortData = computed(() => {
    const options = this.sortList().length ? this.sortList() : [LAST_UPDATED];
    return options.map((option) => ({ ...option, IsDefault: option === this.chosen() }));
  });

  /** Goes back to the default order of a view. The board knows only the first option. */
  loadSortOptions(view: 'list' | 'board'): void {
    this.reading = this.read(view);
  }

  choose({ Name }: SortOption): void {
    this.chosen.set(this.sortList().find((option) => option.Name === Name));
  }

  /** What requests carry as `Sort`, once the options are read; nothing when there are none. */
  async sort(): Promise<LeadListRequest['Sort']> {
    await this.reading;
    const option = this.chosen();
    return option && { Field: option.Field, Order: option.Order };
  }

  private async read(view: 'list' | 'board'): Promise<void> {
    const stored = (await this.stored) ?? [];
    const options = view === 'list' ? stored : stored.slice(0, 1);
    this.sortList.set(options);
    this.chosen.set(options.find((option) => option.IsDefault) ?? options[0]);
  }
}
