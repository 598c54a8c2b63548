import { inject, Injectable } from '@angular/core';
import { LeadAction } from '#core/constants/lead-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { ABOVE_FAB } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import { Modals } from '#core/modals/modals';
import type { LeadTask } from '#core/models/lead-task';
import type { TaskCardAction } from '#core/models/task-card-action';
import { leadListLink } from '#core/navigation/links';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { type ContactKind, contactLead } from '#domain/leads/actions/contact-lead';
import { type LeadActionKind, leadActions } from '#domain/leads/actions/lead-actions';
import type { Lead } from '#domain/leads/lead';
import { LeadService } from '#domain/leads/lead.service';
import { projectLink } from '#domain/projects/project-links';
import { TaskHelperService } from '#domain/tasks/task-helper.service';
import { pageNavigator } from '#shared/page/page-navigator';
import { NvProjectSelectorComponent } from '#shared/pickers/project-selector/project-selector.component';
import { MenuService } from '#shared/services/menu.service';
import { PopoverComponent } from '#shared/ui/list-popover/popover.component';
import { LeadTasks } from './lead-tasks';
import { LeadView } from './lead-view';
import { OpenLead } from './open-lead';

/** What the user can do with the open lead: get in touch, change it, and work on its tasks. */
@Injectable()
export class LeadCommands {
  private readonly open = inject(OpenLead);
  private readonly view = inject(LeadView);
  private readonly tasks = inject(LeadTasks);
  private readonly leads = inject(LeadService);
  private readonly taskHelper = inject(TaskHelperService);
  private readonly menus = inject(MenuService);
  private readonly modals = inject(Modals);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();

  private readonly actions = leadActions({
    showLead: (lead) => this.open.show(lead),
    onGone: (refusal) => this.open.show(refusal),
    onDeleted: () => this.navigator.open(leadListLink, undefined, { root: true, replace: true }),
    toastClass: ABOVE_FAB,
    ownDoneTexts: true,
    namesFailedStep: true,
  });
  private readonly contacting = contactLead({
    offersTemplates: true,
    onCallPlaced: () => this.tasks.reload(),
  });

  readonly hasMenu = inject(Rights).hasLeadMenu;
  readonly mayEdit = inject(Rights).mayEditLeads;
  /** The server is placing a call. */
  readonly isCalling = this.contacting.callPressed;

  /** Calls the lead or writes to it. */
  contact(type: ContactKind): void {
    const lead = this.open.lead();
    if (!lead) return;
    const { Id, PropertyId, Mobile, Email } = lead;
    void this.contacting.start(type, { BuyerId: Id, PropertyId, Mobile, Email });
  }

  async openMenu(event: Event): Promise<void> {
    const inputs = { type: 'leadDetailSelect' };
    const action = await this.menus.open<LeadAction>(PopoverComponent, inputs, event);
    if (action) this.run(action);
  }

  /** Runs an entry of the menu, or the star. */
  run(kind: LeadActionKind): void {
    const needsAgent = kind === LeadAction.EDIT_LEAD || kind === LeadAction.DUPLICATE_LEAD;
    const lead = needsAgent ? this.assignedLead() : this.open.lead();
    if (lead) void this.actions.run(kind, [lead]);
  }

  createTask(): void {
    const lead = this.assignedLead();
    if (lead) void this.taskHelper.createTask(lead.PropertyId, lead.Id);
  }

  createNote(): void {
    const lead = this.assignedLead();
    if (lead) void this.taskHelper.createNote(lead);
  }

  /** Carries out what was chosen on a task's card. */
  updateTask(action: TaskCardAction, task: LeadTask): void {
    const lead = this.assignedLead();
    if (lead) void this.taskHelper.updateTask(action, task, 'all', lead);
  }

  openRemarks(): void {
    void this.taskHelper.openAllRemarks(this.open.id);
  }

  /** Lets the user choose among the same person's records in other projects. */
  async chooseRecord(): Promise<void> {
    const lead = this.open.lead();
    const records = (lead?.OtherLeadProperties ?? []).map((record) => ({
      ...record,
      Selected: sameId(record.PropertyId, lead?.PropertyId),
    }));
    const { data } = await this.modals.ask(NvProjectSelectorComponent, { data: records });
    const id = data?.item.BuyerId;
    if (sameId(id, this.open.id)) this.open.reload();
    else if (id) this.view.switchTo(id);
  }

  openProject(): void {
    const id = this.open.lead()?.PropertyId;
    if (id) void this.navigator.open(projectLink.at({ id }));
  }

  /** The lead, if it has an agent; otherwise the user is told to assign it first. */
  private assignedLead(): Lead | undefined {
    const lead = this.open.lead();
    if (lead?.AgentId) return lead;
    void this.alerts.showError(this.translation.translate('txt_AssignSalesRepErr'));
    return undefined;
  }
}
