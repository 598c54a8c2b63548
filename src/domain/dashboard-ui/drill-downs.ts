import { inject } from '@angular/core';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import type { Id } from '#core/models/id';
import type { LeadTask } from '#core/models/lead-task';
import type { SelectedFilter } from '#core/models/selected-filter';
import type { TaskCardAction } from '#core/models/task-card-action';
import { leadDetailLink, leadListLink } from '#core/navigation/links';
import { GlobalService } from '#core/state/global.service';
import { lostLeadsLink, type ProjectLeadsNavState } from '#domain/dashboard/dashboard-links';
import { leadFormLink } from '#domain/leads/lead-links';
import { TaskHelperService } from '#domain/tasks/task-helper.service';
import { pageNavigator } from '#shared/page/page-navigator';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';
import { leadsInStages, overdueLeads, type PipelineCount, pipelineLeads } from './counted-leads';

/** Opens what a tap on a dashboard's leads and tasks leads to. Create it in the injection context of a page. */
export class DrillDowns {
  private readonly navigator = pageNavigator();
  private readonly globals = inject(GlobalService);
  private readonly tasks = inject(TaskHelperService);

  /** Opens the leads behind a count of a pipeline card; lost leads have a page of their own. */
  openPipelineCount(count: PipelineCount | { LostLeads: Id }, card: ProjectLeadsNavState): void {
    if ('LostLeads' in count) return void this.navigator.open(lostLeadsLink, card);
    const filter = { Property: [card.property.Id], Agent: card.agent };
    void this.navigator.open(leadListLink, pipelineLeads(count, this.globals.getStages(), filter));
  }

  /** Opens the leads that are neither won nor lost. */
  openCurrentLeads(filter: SelectedFilter): void {
    void this.navigator.open(leadListLink, leadsInStages(this.globals.getStages(), filter));
  }

  /** Opens an agent's leads that have an overdue task. */
  openOverdueLeads(agentId: Id, filter: SelectedFilter): void {
    void this.navigator.open(leadListLink, overdueLeads(agentId, filter));
  }

  /** Does what a day without tasks suggests: its button adds a lead, its link opens the current ones. */
  followSuggestion({ actionType }: ZeroStateData, filter: SelectedFilter): void {
    if (actionType === ZeroStateActionType.BUTTON) void this.navigator.open(leadFormLink);
    else this.openCurrentLeads(filter);
  }

  /** Carries out what was chosen on a task card; a tap on the card itself opens the task's lead. */
  updateTask(action: TaskCardAction, task: LeadTask, scope: 'today' | 'overdue'): void {
    if (action.data.data.item !== 'detail') return void this.tasks.updateTask(action, task, scope);
    void this.navigator.open(leadDetailLink.at({ id: task.BuyerId }));
  }
}
