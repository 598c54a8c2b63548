import { inject } from '@angular/core';
import { LeadAction } from '#core/constants/lead-codes';
import { GenericErrorMessage, ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { hasCode } from '#core/functions/reply-codes';
import type { LeadStage } from '#core/models/locale-settings';
import { GlobalService } from '#core/state/global.service';
import { load } from '#shared/page/load';
import { pageNavigator } from '#shared/page/page-navigator';
import type { Lead } from '../lead';
import { leadFormLink } from '../lead-links';
import type { LeadDetailReply } from '../lead-requests';
import { LeadService } from '../lead.service';
import { ChangeExchange } from './change-exchange';
import { favouriteToggle } from './favourite';
import type { LeadActionOptions } from './lead-action-options';
import { changeOf } from './lead-changes';
import { type UnchangedLeads, unchangedLeads } from './read-again';

/** An entry of a lead's menu, or its star. */
export type LeadActionKind = LeadAction | 'fav';

/** What the user can do with leads, for the list, the board, the search and a lead's page. Call it in a page's injection context. */
export function leadActions(options: LeadActionOptions): LeadActions {
  return new LeadActions(options);
}

/** The actions of `leadActions`, each with its requests, questions and toasts. */
export class LeadActions {
  private readonly service = inject(LeadService);
  private readonly globals = inject(GlobalService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly navigator = pageNavigator();
  private readonly exchange: ChangeExchange;
  private readonly toggleFavourite: (lead: Lead) => Promise<void>;
  /** For a move that the page itself sends. Only the stage counts: a card's record may lack the lead's agent. */
  readonly unchanged: UnchangedLeads;

  /** A card has only some of a lead's fields, and a page may be old; a copy starts with the present values of all. */
  private readonly original = load(({ Id }: Lead) => this.service.getLeadDetail({ BuyerId: Id }), {
    loader: true,
    onLoaded: (reply) => this.openCopy(reply),
    onError: () => this.alerts.showGenericError(),
  });

  constructor(private readonly options: LeadActionOptions) {
    this.exchange = new ChangeExchange(options);
    // A lead without a stage is still in the lane where the board shows it.
    this.unchanged = unchangedLeads(options, ({ StageId }, seen) => [StageId || seen?.StageId]);
    this.toggleFavourite = favouriteToggle(options);
  }

  /** Starts an action on some leads; the actions that take one lead take the first. */
  async run(kind: LeadActionKind, leads: readonly Lead[]): Promise<unknown> {
    const [lead] = leads;
    if (!lead) return;
    switch (kind) {
      case 'fav':
        return this.toggleFavourite(lead);
      case LeadAction.ADD_CONTACT:
        return this.service.addContact(lead.Name, lead.Mobile);
      case LeadAction.EDIT_LEAD:
        return this.navigator.open(leadFormLink, { type: 'edit', data: lead });
      case LeadAction.DUPLICATE_LEAD:
        return this.original.run(lead);
    }
    const change = changeOf(kind);
    return change && this.exchange.check({ change, kind, leads });
  }

  /** Asks why a lead is lost, and moves it to that stage. The caller has already run the check. */
  askLostReason(lead: Lead, stage: LeadStage): Promise<void> {
    const move = { change: 'move', kind: LeadAction.MOVE_LEAD, leads: [lead] } as const;
    return this.exchange.choose(move, [], stage);
  }

  /** Opens the form for a new lead of the signed-in agent, with the values of this one. */
  private openCopy(reply: LeadDetailReply): Promise<unknown> {
    const { Error } = reply;
    if (hasCode(Error, ResponseCode.FAIL, ResponseCode.AUTH_FAIL))
      return this.toasts.presentToast(
        Error.Message || GenericErrorMessage,
        this.options.toastClass,
      );
    const data = { ...reply, AgentId: this.globals.UserProfile?.Id ?? '', StageId: null };
    return this.navigator.open(leadFormLink, { type: 'duplicate', data });
  }
}
