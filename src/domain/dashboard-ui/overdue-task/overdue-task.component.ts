import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { TaskListKind, TaskType } from '#core/constants/task-codes';
import { sameId } from '#core/functions/ids';
import type { LeadTask } from '#core/models/lead-task';
import type { TaskActionItem, TaskCardAction } from '#core/models/task-card-action';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { type ContactKind, contactLead } from '#domain/leads/actions/contact-lead';
import { hasType, isTask } from '#domain/tasks/task-kinds';
import { TaskMenuComponent } from '#domain/tasks/task-menu.component';
import { TaskTickComponent } from '#domain/tasks/task-tick.component';
import { DebounceClickDirective } from '#shared/directives/debounce-click.directive';
import { RippleEffectDirective } from '#shared/directives/ripple-effect.directive';

const CONTACT_KINDS: ContactKind[] = [TaskType.Phone, TaskType.WhatsApp, TaskType.Email];

/** A task in a dashboard's list. It contacts the lead itself and emits all other actions. */
@Component({
  selector: 'app-nv-overdue-task',
  imports: [
    DebounceClickDirective,
    RippleEffectDirective,
    TaskMenuComponent,
    TaskTickComponent,
    TranslatePipe,
  ],
  templateUrl: './overdue-task.component.html',
  styleUrl: './overdue-task.component.scss',
  host: { '[class.border]': 'border()', '(click)': 'leadDetail($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvOverdueTaskComponent {
  private readonly globals = inject(GlobalService);
  protected readonly contact = contactLead({ offersTemplates: true, filesOnlyPlacedCalls: true });

  readonly item = input.required<LeadTask>();
  readonly showAgentName = input(true);
  /** The list that the card is in: the overdue list says since when, any other the time of day. */
  readonly taskType = input<TaskListKind>(TaskListKind.Overdue);
  /** On wide screens the card has a frame, even inside a box. */
  readonly border = input(false, { transform: booleanAttribute });
  readonly updateAction = output<TaskCardAction>();

  protected readonly taskText = computed(() => this.globals.getTaskName(this.item().Type));
  protected readonly isOverdue = computed(() => this.taskType() === TaskListKind.Overdue);
  protected readonly hasTick = computed(() => isTask(this.item()));
  /** How the lead is to be contacted; only the task's own agent gets the button. */
  protected readonly contactKind = computed(() => {
    const user = this.globals.UserProfile;
    if (!user || !sameId(user.Id, this.item().AgentId)) return undefined;
    return CONTACT_KINDS.find((kind) => hasType(this.item(), kind));
  });

  /** A tap anywhere but on a control opens the lead. */
  protected leadDetail({ target }: Event): void {
    if (!(target as Element).closest('button')) this.report('detail');
  }

  protected taskCheck(): void {
    this.report(this.item().IsCompleted ? 'unchecked' : 'checked');
  }

  protected openAction(kind: ContactKind): void {
    void this.contact.start(kind, this.item(), this.item().Id);
  }

  protected report(item: TaskActionItem): void {
    this.updateAction.emit({ data: { data: { item } } });
  }
}
