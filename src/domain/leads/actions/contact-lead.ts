import { ElementRef, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { TaskType } from '#core/constants/task-codes';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import { Modals } from '#core/modals/modals';
import type { Id } from '#core/models/id';
import { Sharing } from '#core/sharing/sharing';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { LeadService } from '../lead.service';
import { messageText } from './templates/template-texts';

/** The ways to reach a lead. */
export type ContactKind = (typeof TaskType)['Phone' | 'WhatsApp' | 'Email'];

/** Who is contacted. */
export interface ContactTarget {
  BuyerId: Id;
  PropertyId?: Id | null;
  Mobile?: string | null;
  Email?: string | null;
}

/** What differs between the screens from which a lead is contacted. */
export interface ContactOptions {
  /** WhatsApp first asks whether to start from a template. */
  offersTemplates?: boolean;
  /** Only calls that the server places are logged under the given task; other contacts get an entry of their own. */
  filesOnlyPlacedCalls?: boolean;
  /** The request for a call that the server places has ended, successfully or not. */
  onCallPlaced?: () => unknown;
}

/** Calls, messages and e-mails to a lead, each logged in its history. Call it in a component's injection context. */
export function contactLead(options: ContactOptions = {}): LeadContact {
  return new LeadContact(options);
}

/** What `contactLead` returns. */
export class LeadContact {
  private readonly leads = inject(LeadService);
  private readonly globals = inject(GlobalService);
  private readonly sharing = inject(Sharing);
  private readonly alerts = inject(NotificationService);
  private readonly modals = inject(Modals);
  private readonly router = inject(Router);
  private readonly translation = inject(TranslationService);
  private readonly events = inject(CommunicationService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly placingCall = signal(false);

  /** The server is being asked to place a call. */
  readonly callPressed = this.placingCall.asReadonly();

  constructor(private readonly options: ContactOptions) {}

  /** Starts a contact. Calls and messages are logged at once, even when the user cancels them. */
  async start(kind: ContactKind, target: ContactTarget, taskId?: Id): Promise<void> {
    if (kind === TaskType.Email) return this.writeEmail(target);
    if (kind === TaskType.Phone && this.globals.isExtCallEnabled())
      return this.placeCall(target, taskId);
    if (!target.Mobile) return;
    void this.log(kind, target, this.options.filesOnlyPlacedCalls ? undefined : taskId);
    if (kind === TaskType.WhatsApp && this.options.offersTemplates)
      return this.offerTemplates(target.BuyerId, target.Mobile);
    this.sharing.act(kind, target.Mobile);
  }

  /** The mail page logs the e-mail when it is sent. */
  private writeEmail({ BuyerId, PropertyId, Email }: ContactTarget): void {
    const state = { recipientEmail: Email, propertyId: PropertyId };
    this.sharing.act(TaskType.Email, String(BuyerId), state);
  }

  private async placeCall({ BuyerId, PropertyId }: ContactTarget, taskId?: Id): Promise<void> {
    if (this.placingCall()) return;
    this.placingCall.set(true);
    const title = actionTitle(this.globals, TaskType.Phone);
    await this.leads.addTaskAwait(BuyerId, PropertyId, TaskType.Phone, title, taskId);
    this.placingCall.set(false);
    this.announce(BuyerId);
    this.options.onCallPlaced?.();
  }

  private async log(
    kind: ContactKind,
    { BuyerId, PropertyId }: ContactTarget,
    taskId?: Id,
  ): Promise<void> {
    const title = actionTitle(this.globals, kind);
    await this.leads.addtaskAsync(BuyerId, PropertyId, kind, title, taskId);
    this.announce(BuyerId);
  }

  /** A lead's own page doesn't reload, since that would happen behind the call panel. */
  private announce(buyerId: Id): void {
    this.events.setLeadsChanged([buyerId], this.host);
  }

  private offerTemplates(buyerId: Id, number: string): Promise<void> {
    return this.alerts.showActionSheet([
      {
        Text: this.translation.translate('lbl_SelectTemplate'),
        Icon: 'owicon-detail',
        CallbackHandler: () => this.selectWhatsappTemplate(buyerId, number),
      },
      {
        Text: this.translation.translate('lbl_OpenWhatsApp'),
        Icon: 'owicon-whatsapp',
        CallbackHandler: () => this.sharing.act(TaskType.WhatsApp, number),
      },
    ]);
  }

  private async selectWhatsappTemplate(buyerId: Id, number: string): Promise<void> {
    const page = this.router.url;
    const file = await import('./templates/select-whatsapp-template.component');
    if (page !== this.router.url) return;
    const { data } = await this.modals.ask(file.NvSelectWhatsappTemplateComponent, { buyerId });
    const body = data?.item.TemplateBody;
    if (body) this.sharing.act(TaskType.WhatsApp, number, { WhatsappText: messageText(body) });
  }
}

/** The title that the organisation gives to a logged contact of a task type; empty when it has none. */
export function actionTitle(
  { DefaultActionTaskTitle }: Pick<GlobalService, 'DefaultActionTaskTitle'>,
  type: number,
): string {
  return DefaultActionTaskTitle.find(({ Id }) => sameId(Id, type))?.Name ?? '';
}
