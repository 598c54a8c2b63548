import { computed, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FilterCategory } from '#core/constants/lead-codes';
import { TaskListKind } from '#core/constants/task-codes';
import { isSameDay } from '#core/functions/dates';
import type { LeadTask } from '#core/models/lead-task';
import type { TaskListNavState } from '#core/navigation/links';
import { TranslationService } from '#core/translation/translation.service';
import { LeadFilter } from '#domain/dashboard-ui/lead-filter';
import { noTasksZeroState } from '#domain/dashboard-ui/no-tasks';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { overdueAgents, taskList } from '#domain/dashboard/figures/task-lists';
import type { AgentTaskRow } from '#domain/dashboard/lead-figures';
import { load } from '#shared/page/load';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';

type Wanted = TaskListNavState['data'];

/** A sales representative's tasks, a manager's agents, or a zero state. */
interface Listing {
  tasks?: readonly LeadTask[];
  agents?: readonly AgentTaskRow[];
  zeroState?: ZeroStateData;
}

/** The tasks that the page lists, under its filter. Create it in an injection context. */
export class ListedTasks {
  private readonly dashboard = inject(DashboardService);
  private readonly translation = inject(TranslationService);
  private readonly noTasks = noTasksZeroState();
  private readonly listing = load((wanted: Wanted) => this.fetch(wanted), { loader: true });
  private wanted?: Wanted;
  private filterRead?: Promise<void>;

  readonly filter = new LeadFilter([FilterCategory.PROJECT, FilterCategory.SALES_REP]);
  readonly failed = this.listing.failed;
  /** Only task cards stay during a reload, so that the user keeps the place; nothing stays after a failure. */
  readonly shown = computed((): Listing => {
    const listing = this.failed() ? {} : (this.listing.value() ?? {});
    return this.listing.isLoading() ? { tasks: listing.tasks } : listing;
  });

  /** Starts over with other tasks and their filter. */
  open(wanted: Wanted): void {
    this.wanted = wanted;
    this.filterRead = this.filter.read({ Property: wanted.projects, Agent: wanted.agents });
    this.listing.reset();
    this.run();
  }

  /** Loads the list again; before `open` there is none. */
  run(): void {
    if (this.failed()) this.listing.reset();
    if (this.wanted) void this.listing.run(this.wanted);
  }

  /** Lists the tasks of the new day in place of the last one's, but stays at another day that the user has chosen. */
  beginDay(today: Date, lastDay: Date): void {
    if (this.wanted && isSameDay(this.wanted.date, lastDay))
      this.wanted = { ...this.wanted, date: today };
    this.run();
  }

  /** Loads it again in the background. */
  refresh(): void {
    if (this.wanted) void this.listing.refresh(this.wanted);
  }

  private async fetch(wanted: Wanted): Promise<Listing> {
    await this.filterRead;
    return wanted.isManager ? this.getOverdueDataManager() : this.getAllTasks(wanted);
  }

  private async getAllTasks({ taskType, date }: Wanted): Promise<Listing> {
    const Schedule = taskType === TaskListKind.Overdue ? undefined : date;
    const Filter = { ...this.filter.selected(), Completed: taskType, Schedule };
    const reply = await firstValueFrom(this.dashboard.getAllTasks({ Filter }));
    const { tasks, zeroState } = taskList(reply, taskType);
    if (zeroState) return { zeroState: this.noTasks(zeroState) };
    return tasks.length ? { tasks } : { zeroState: this.nothingFound() };
  }

  private async getOverdueDataManager(): Promise<Listing> {
    const Filter = { ...this.filter.selected(), Completed: TaskListKind.Overdue };
    const reply = await firstValueFrom(this.dashboard.getAgentTaskCount({ Filter }));
    const { rows } = overdueAgents(reply);
    if (rows.length) return { agents: rows };
    const body = this.translation.translate('txt_NoResultMatch');
    return { zeroState: { ...this.nothingFound(), body } };
  }

  private nothingFound(): ZeroStateData {
    return { titleIcon: 'owicon-list', title: this.translation.translate('lbl_Nodatafound') };
  }
}
