import { computed, inject, Injectable, signal } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { hasCode } from '#core/functions/reply-codes';
import type { LeadTask } from '#core/models/lead-task';
import { LeadService } from '#domain/leads/lead.service';
import type { TaskListReply, TaskListRequest } from '#domain/leads/task-requests';
import { TaskModals } from '#domain/tasks/task-modals';
import { type ListPage, PagedList } from '#shared/page/paged-list';
import { OpenLead } from './open-lead';
import { groupsOf, type LoadedGroup, mergeTasks } from './task-groups';

/** A filter chip of the tasks: the bookmarked ones, or those of a task type. */
export type TaskChip = 'BookMarked' | number;

/** A page of tasks, with the other data of its reply. */
export interface TaskPage extends ListPage<LoadedGroup> {
  reply: TaskListReply;
  /** The filter that it was requested with. */
  chips: readonly TaskChip[];
  /** It is the first page of all tasks, which no chip has narrowed. */
  isOverview: boolean;
}

/** The lead's tasks and notes in their groups, narrowed by chips and loaded page by page. */
@Injectable()
export class LeadTasks {
  private readonly open = inject(OpenLead);
  private readonly leads = inject(LeadService);
  private readonly modals = inject(TaskModals);
  private readonly chosen = signal<readonly TaskChip[]>([]);

  /** The chips that are on, in the order of the taps. */
  readonly chips = this.chosen.asReadonly();
  readonly groups: PagedList<LoadedGroup, TaskPage> = new PagedList((index) => this.fetch(index), {
    merge: mergeTasks,
    count: ({ Key, Tasks, Count = 0 }) => ({
      name: String(Key),
      loaded: Tasks.length,
      total: Count,
    }),
    // Tasks that are on show are refreshed quietly: that often follows the loader of a save.
    loader: () => this.groups.lastPage()?.chips !== this.chosen(),
    onLoaded: () => void this.modals.prefetch(),
    onError: (error) => this.open.toastRefusal(error),
  });

  /** The service has answered that there is no task. A failed request never says that. */
  readonly isEmpty = computed(
    () =>
      !!this.groups.lastPage() &&
      this.groups.shown().every(({ Count, Tasks }) => !Count && !Tasks.length),
  );
  /** The service's own words for having no task. */
  readonly emptyMessage = computed(() => {
    const reply = this.groups.lastPage()?.reply;
    return hasCode(reply, ResponseCode.ZERO_STATE) ? reply.CustomMessage : undefined;
  });

  /** Starts again at the first page. */
  reload(): void {
    void this.groups.refresh();
  }

  toggle(chip: TaskChip): void {
    this.chosen.update((chips) =>
      chips.includes(chip) ? chips.filter((other) => other !== chip) : [...chips, chip],
    );
    void this.groups.reload();
  }

  clearFilters(): void {
    this.chosen.set([]);
    void this.groups.reload();
  }

  /** Takes over a task that its card has changed, such as by a bookmark. */
  replace(task: LeadTask): void {
    this.groups.update((groups) =>
      groups.map((group) => ({
        ...group,
        Tasks: group.Tasks.map((existing) => (existing.Id === task.Id ? task : existing)),
      })),
    );
  }

  private async fetch(PageIndex: number): Promise<TaskPage> {
    const chips = this.chosen();
    const Filter = { ...filterOf(chips), PageIndex };
    const reply = await this.leads.getTaskList({ Filter, BuyerId: this.open.id });
    const items = groupsOf(reply);
    return { items, reply, chips, isOverview: PageIndex === 1 && !chips.length };
  }
}

function filterOf(chips: readonly TaskChip[]): TaskListRequest['Filter'] {
  if (!chips.length) return {};
  const Type = chips.filter((chip) => chip !== 'BookMarked');
  return chips.includes('BookMarked') ? { Type, BookMarked: true } : { Type };
}
