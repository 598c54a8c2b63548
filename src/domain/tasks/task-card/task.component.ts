import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { refusalText, refusesMark } from '#core/functions/reply-codes';
import { truncate } from '#core/functions/texts';
import type { LeadTask } from '#core/models/lead-task';
import type { ServiceResponse } from '#core/models/service-response';
import type { TaskActionItem, TaskCardAction } from '#core/models/task-card-action';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { LeadService } from '#domain/leads/lead.service';
import { send } from '#shared/page/send';
import { LinkPipe } from '#shared/pipes/link.pipe';
import { NvAudioComponent } from '#shared/ui/audio/audio.component';
import { audioOfActivity } from '../call-log';
import { DueLabelComponent } from '../due-label.component';
import { StageMoveComponent } from '../stage-move.component';
import { isNote, isPipelineUpdate, isTask } from '../task-kinds';
import { TaskMenuComponent } from '../task-menu.component';
import { TaskTickComponent } from '../task-tick.component';

/** How many characters of a description show before "Read more". */
const SHORT_DESCRIPTION = 140;

/** A task, note or pipeline update of a lead. It sets the bookmark itself and emits all other actions. */
@Component({
  selector: 'app-nv-task',
  imports: [
    DueLabelComponent,
    LinkPipe,
    NvAudioComponent,
    StageMoveComponent,
    TaskMenuComponent,
    TaskTickComponent,
    TranslatePipe,
  ],
  templateUrl: './task.component.html',
  styleUrl: './task.component.scss',
  host: {
    class: 'nv-card',
    '[class.nv-list-item]': '!viewMode()',
    '[class.view-mode]': 'viewMode()',
    '[class.active]': 'viewMode() && active()',
    '[class.opens]': 'opensDetail()',
    '(click)': 'tapCard($event)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvTaskComponent {
  private readonly leads = inject(LeadService);
  private readonly globals = inject(GlobalService);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);

  readonly taskData = input.required<LeadTask>();
  /** A compact card without any control, as an entry of a pick list. */
  readonly viewMode = input(false);
  /** The picked one of such a list. */
  readonly active = input(false);
  readonly showAudioFooter = input(true);
  readonly updateAction = output<TaskCardAction>();
  /** The entry with its new bookmark, for the host's list: a later edit sends the bookmark along. */
  readonly taskChanged = output<LeadTask>();

  protected readonly readMore = signal(false);
  protected readonly bookmarked = linkedSignal(() => !!this.taskData().Bookmarked);
  protected readonly isTask = computed(() => isTask(this.taskData()));
  protected readonly isMove = computed(() => isPipelineUpdate(this.taskData()));
  protected readonly opensDetail = computed(() => !this.viewMode() && !isNote(this.taskData()));
  protected readonly typeName = computed(() => this.globals.getTaskName(this.taskData().Type));

  private readonly details = computed(() => this.taskData().Details ?? '');
  protected readonly isLong = computed(() => this.details().length > SHORT_DESCRIPTION);
  /** Cut before the binding sanitises it, which turns each Thai letter into an entity of seven characters. */
  protected readonly description = computed(() =>
    this.readMore() ? this.details() : truncate(this.details(), SHORT_DESCRIPTION),
  );
  /** The call of the first activity; nothing for one without anything to play. */
  protected readonly audioItem = computed(() => {
    const activity = this.taskData().TaskActions?.[0];
    const audio = activity && !this.viewMode() ? audioOfActivity(activity) : undefined;
    return audio?.title || this.showAudioFooter() ? audio : undefined;
  });

  /** Sets or clears the bookmark. A refused one stays as it was; without a reply the lead's page reloads it. */
  protected readonly bookmarkTask = send(
    (on: boolean) => {
      const body = { ActivityId: this.taskData().Id };
      return on ? this.leads.addBookmark(body) : this.leads.removeBookmark(body);
    },
    {
      onReply: (reply, on) => this.showBookmark(reply, on),
      onError: (error) => {
        this.events.setLeadsChanged([this.taskData().BuyerId]);
        return this.alerts.showError(refusalText(error));
      },
    },
  );

  /** A tap anywhere but on a control opens the detail. */
  protected tapCard({ target }: Event): void {
    const isOnControl = (target as Element).closest('button, a, app-nv-audio');
    if (this.opensDetail() && !isOnControl) this.report('detail');
  }

  protected report(item: TaskActionItem): void {
    this.updateAction.emit({ data: { data: { item } } });
  }

  private showBookmark(reply: ServiceResponse | null, Bookmarked: boolean): void {
    const message = reply?.Message || reply?.Error?.Message;
    if (message) void this.toasts.presentToast(message);
    if (refusesMark(reply)) return;
    this.bookmarked.set(Bookmarked);
    this.taskChanged.emit({ ...this.taskData(), Bookmarked });
  }
}
