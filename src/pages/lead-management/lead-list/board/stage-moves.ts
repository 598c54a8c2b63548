import { inject } from '@angular/core';
import { LostOrderNo } from '#core/constants/lead-codes';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ABOVE_FAB, ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import { hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { GlobalService } from '#core/state/global.service';
import type { LeadActions } from '#domain/leads/actions/lead-actions';
import { blockingMessage } from '#domain/leads/actions/lead-changes';
import type { Lead } from '#domain/leads/lead';
import { LeadService } from '#domain/leads/lead.service';
import { send } from '#shared/page/send';
import { PipelineBoard } from './pipeline-board';

/** A lead that is moved to a stage. */
interface Move {
  lead: Lead;
  stageId: Id;
  /** Continues when the service has a question. */
  onAsked: () => unknown;
}

/** The requests that end a drag. They name the new stage at once. Create it in an injection context. */
export class StageMoves {
  private readonly leadService = inject(LeadService);
  private readonly globals = inject(GlobalService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly events = inject(CommunicationService);
  private readonly board = inject(PipelineBoard);

  /** No dry run: unless the service objects, this request makes the move. */
  private readonly check = send((move: Move) => this.request(move, { Confirm: false }), {
    announce: (move) => this.announce(move),
    onReply: (reply, move) => {
      if (!reply.Error) return this.finish(reply, move);
      const warning = blockingMessage(reply);
      return warning ? this.alerts.showDeleteError(warning, 'warning-class') : move.onAsked();
    },
  });
  private readonly confirm = send((move: Move) => this.request(move, { Confirm: true }), {
    announce: (move) => this.announce(move),
    onReply: (reply, move) => this.finish(reply, move),
  });

  constructor(private readonly actions: Pick<LeadActions, 'askLostReason' | 'unchanged'>) {}

  /** Moves a lead to a stage. Some stages need a reason; the drag was the user's answer to whatever else the service asks. */
  async updateSwimmerStage(lead: Lead, stageId: Id): Promise<void> {
    if (this.isIn(lead, stageId)) return;
    const [now] = (await this.actions.unchanged([lead])) ?? [];
    // The board now shows the lead as it is, and the user decides again.
    if (!now) return;
    const stage = this.globals.getStage(stageId);
    const onAsked = () =>
      stage?.RequireNotes ? this.actions.askLostReason(now, stage) : this.confirm(move);
    const move: Move = { lead: now, stageId, onAsked };
    await this.check(move);
  }

  /** Moves a lead to the lost stage, if there is one. */
  async markAsLost(lead: Lead): Promise<void> {
    const stage = this.globals.CrmStageSettings.find(
      ({ IsTerminal, OrderNo }) => IsTerminal && OrderNo === LostOrderNo,
    );
    if (stage) await this.updateSwimmerStage(lead, stage.Id);
  }

  /** Uses the present lanes, which may have been reloaded during the drag. */
  private isIn(lead: Lead, stageId: Id): boolean {
    const isSame = ({ Id }: Lead) => sameId(Id, lead.Id);
    const lane = this.board.lanes().find(({ Leads }) => Leads.some(isSame));
    return sameId(lane?.Key ?? lead.StageId, stageId);
  }

  private request({ lead, stageId }: Move, { Confirm }: { Confirm: boolean }) {
    const lstStageUpdateRequest = [{ BuyerId: lead.Id, StageId: stageId, Remarks: '' }];
    return this.leadService.updateStage({ lstStageUpdateRequest, Confirm });
  }

  private finish(reply: ServiceResponse, move: Move): void {
    const message = reply.Message || reply.Error?.Message;
    if (message) void this.toasts.presentToast(message, ABOVE_FAB);
    // Refused, the lead may not be where the board shows it.
    if (!hasCode(reply, ResponseCode.PASS)) this.announce(move);
  }

  private announce({ lead }: Move): void {
    this.events.setLeadsChanged([lead.Id]);
  }
}
