import { inject, Injectable } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { answered, isAccepted } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { interestFormLink } from '#domain/interests/interest-links';
import type { LeadDetailReply } from '#domain/leads/lead-requests';
import { LeadService } from '#domain/leads/lead.service';
import type { LeadUnitInterest, UnitInterestDetail } from '#domain/units/records/interest-records';
import { unitDetailsLink } from '#domain/units/unit-links';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import { pageNavigator } from '#shared/page/page-navigator';
import { send } from '#shared/page/send';
import { LeadProject } from './lead-project';
import { OpenLead } from './open-lead';

/** The units that the lead is interested in: listing, adding, editing and deleting them. */
@Injectable()
export class LeadInterests {
  private readonly open = inject(OpenLead);
  private readonly project = inject(LeadProject);
  private readonly leads = inject(LeadService);
  private readonly units = inject(UnitService);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();

  readonly list = load(() => this.fetchList(), { loader: true });

  private readonly detail = load(
    (UnitInterestId: Id) =>
      this.units.getUnitInterestDetails({ UnitInterestId, SkipThisUnitText: true }),
    {
      loader: true,
      onLoaded: (reply) =>
        isAccepted(reply) && reply.UnitInterestDetail
          ? this.form.run(reply.UnitInterestDetail)
          : this.tell('lbl_ErrorLoadUnitInterest'),
      onError: () => {
        this.tell('lbl_ErrorLoadUnitInterest');
        this.navigator.back();
      },
    },
  );

  /** Reads the lead again before the form opens, which saves its buyer into the lead. */
  private readonly form = load<LeadDetailReply, [UnitInterest?: UnitInterestDetail]>(
    () => this.leads.getLeadDetail({ BuyerId: this.open.id }),
    {
      loader: true,
      onLoaded: (lead, UnitInterest) => {
        if (lead.Error) return this.alerts.showRequestError(lead.Error.Message);
        const state = { UnitInterest, BuyerId: this.open.id, BuyerDetail: lead };
        return this.navigator.open(interestFormLink, state);
      },
      onError: () => this.alerts.showRequestError(),
    },
  );

  private readonly delete = send(
    (UnitInterestId: Id) => this.units.deleteUnitInterestItem({ UnitInterestId }),
    {
      announce: () => this.events.setInterestChanged([]),
      onAccepted: ({ Message }) => {
        const text = Message || this.translation.translate('msg_DeleteUnitInterestSuccess');
        void this.toasts.presentToast(text);
      },
      onRefused: (reply) =>
        reply ? this.alerts.showError(reply.Message) : this.tell('msg_DeleteUnitInterestError'),
    },
  );

  /**
   * Opens the form. A lead has one record for all its units, so an existing one is edited; if that isn't known, nothing
   * opens.
   */
  readonly add = oneAtATime(async () => {
    if (this.list.status() !== 'resolved' && !(await this.list.run()))
      return this.list.failed() ? this.tell('lbl_ErrorLoadUnitInterest') : undefined;
    const [first] = this.list.value() ?? [];
    if (first) await this.edit(first);
    else if (await this.project.require()) await this.form.run();
  });

  reload(): void {
    void this.list.run();
  }

  async edit({ UnitInterestId }: LeadUnitInterest): Promise<void> {
    if (await this.project.require()) await this.detail.run(UnitInterestId);
  }

  async confirmDelete({ UnitInterestId }: LeadUnitInterest): Promise<void> {
    const header = this.translation.translate('lbl_Warning');
    const message = this.translation.translate('txt_DeleteUnitInterestConfirm');
    if (await this.alerts.confirm({ header, message })) await this.delete(UnitInterestId);
  }

  async openUnit({ UnitId }: LeadUnitInterest): Promise<void> {
    const id = await this.project.require();
    if (id) await this.navigator.open(unitDetailsLink.at({ id, unitid: UnitId }));
  }

  private async fetchList(): Promise<LeadUnitInterest[]> {
    const PropertyId = this.open.lead()?.PropertyId;
    if (!PropertyId) return [];
    const reply = await this.units.GetUnitInterestListByLead({ BuyerId: this.open.id, PropertyId });
    return answered(reply).UnitInterestList ?? [];
  }

  private tell(key: string): void {
    void this.alerts.showError(this.translation.translate(key));
  }
}
