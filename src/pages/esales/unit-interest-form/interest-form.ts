import { computed, ElementRef, inject } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode, RefusedError } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { SelectionItem } from '#core/models/selection-item';
import { BuyerSearch } from '#domain/booking-ui/buyer-search/buyer-search';
import type { ProspectReply, ProspectValue } from '#domain/bookings/booking-requests';
import { BookingService } from '#domain/bookings/booking.service';
import { InterestCheque } from '#domain/interests/interest-cheque';
import { interestViewLink } from '#domain/interests/interest-links';
import { sendBuyer } from '#domain/leads/duplicate-buyer';
import type { SavedInterestReply } from '#domain/units/records/interest-records';
import { UnitService } from '#domain/units/unit.service';
import { endEntry } from '#shared/fields/end-entry';
import { FormFocus } from '#shared/fields/form-focus';
import { load } from '#shared/page/load';
import { pageNavigator } from '#shared/page/page-navigator';
import { EditedInterest, type SettledInterest } from './edited-interest';
import { firstFault } from './interest-checks';
import { type InterestDraft, leadOf } from './interest-draft';
import { requestOf } from './interest-parts';

/** The requests of the form: its choices, a lead's values, the cheque and the save. Create it in the page's injection context. */
export class InterestForm {
  private readonly units = inject(UnitService);
  private readonly bookings = inject(BookingService);
  private readonly search = inject(BuyerSearch);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly focus = inject(FormFocus);
  private readonly navigator = pageNavigator();
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  private readonly agents = load(
    () => {
      const UnitInterestId = this.draft.source.UnitInterest?.Id;
      return this.bookings.getSalesRepForBooking({ BookingId: null, UnitInterestId });
    },
    {
      onLoaded: ({ AgentLists }) =>
        this.draft.salesRep.update((id) => id || (AgentLists?.[0]?.Id ?? '')),
    },
  );
  private readonly lead = load((id: Id) => this.fetchLead(id), {
    loader: true,
    // Otherwise the earlier buyer stays, and would be saved in place of the chosen one.
    onLoaded: ({ SelectedBuyer, Message }, id) =>
      SelectedBuyer?.length
        ? this.takeLead(id, SelectedBuyer)
        : this.alerts.showRequestError(Message),
    onError: () => this.alerts.showRequestError(),
  });
  private readonly sendInterest = sendBuyer(
    ({ isMeant }, { parts, leadId }: SettledInterest) => {
      const { source } = this.draft;
      const body = requestOf(source, parts, { leadId, isDuplicateMeant: isMeant });
      return this.units[source.UnitInterest ? 'updateUnitInterest' : 'addUnitInterest'](body);
    },
    (reply) => this.followSave(reply),
    {
      personOf: () => this.draft.person,
      announce: ({ parts }) => {
        this.events.setLeadListUpdated(this.draft.leadId ?? '');
        this.events.setInterestChanged(parts.Units.flatMap((id) => id ?? []));
      },
      creates: () => !this.draft.source.UnitInterest,
      onError: () => this.alerts.showRequestError(),
    },
  );

  private readonly edited: EditedInterest;
  private isSaved = false;
  readonly cheque: InterestCheque;
  /** The sales representatives to choose from. That of the stored interest is among them, even when the service omits them. */
  readonly salesReps = computed((): SelectionItem[] => {
    const listed = this.agents.value()?.AgentLists ?? [];
    const { AgentId, AgentName } = this.draft.source.UnitInterest ?? {};
    const isUnlisted = AgentId && AgentName && !listed.some(({ Id }) => sameId(Id, AgentId));
    const all = isUnlisted ? [...listed, { Id: AgentId, FullName: AgentName }] : listed;
    return all.map(({ Id, FullName }) => ({ value: Id, text: FullName }));
  });

  constructor(readonly draft: InterestDraft) {
    const { fields, UnitInterest } = draft.source;
    this.cheque = new InterestCheque(fields.chequeImage, UnitInterest?.Id);
    if (UnitInterest && fields.chequeImage) this.cheque.showStored(UnitInterest);
    this.edited = new EditedInterest(draft, {
      readPicked: async (id) => {
        const reply = await this.fetchLead(id);
        if (!reply.SelectedBuyer?.length) throw new RefusedError(reply);
        return leadOf(id, reply.SelectedBuyer);
      },
      salesRepName: (id) => this.salesReps().find(({ value }) => sameId(value, id))?.text,
    });
    void this.agents.run();
  }

  /** Whether closing the form would lose anything. */
  get isFilled(): boolean {
    return !this.isSaved && (this.draft.isChanged || this.cheque.isWaiting);
  }

  /** Lets the user choose a lead as the buyer. After a failure the buyer stays, and an alert says so. */
  async selectBuyer(): Promise<void> {
    const PropertyId = this.draft.source.project.Id;
    const found = await this.search.ask({
      PropertyId,
      BuyerIndx: 1,
      ValidateForUnitInterest: true,
    });
    if (found && (await this.mayClearBuyer())) await this.lead.run(found.Id);
  }

  /** Empties a picked buyer, to type in another. */
  async removeBuyer(): Promise<void> {
    if (!(await this.mayClearBuyer())) return;
    this.cheque.startOver();
    this.draft.removeBuyer();
  }

  /** Checks the form, and sends it or scrolls to its first fault. */
  readonly save = oneAtATime(async () => {
    endEntry(this.page);
    const fault = firstFault(this.draft, this.cheque.slot());
    if (!fault) {
      const settled = await this.edited.settle(this.cheque.slot());
      return settled && this.sendInterest(settled);
    }
    // Without these choices a new interest could never be saved.
    if (this.agents.failed()) void this.agents.run();
    await this.focus.reveal(fault.elementId);
    await this.alerts.showError(fault.message);
  });

  /** Whether the buyer may be removed, with all the data about them. */
  private async mayClearBuyer(): Promise<boolean> {
    if (!this.draft.hasMoreThanName && !this.cheque.slot()?.DefaultDocId) return true;
    const { translate } = this.draft.source;
    const message = translate('lbl_WarningClearForm');
    return this.alerts.confirm({ header: translate('lbl_Buyer'), message });
  }

  private fetchLead(BuyerId: Id): Promise<ProspectReply> {
    const PropertyId = this.draft.source.project.Id;
    return this.bookings.geProspectForAssignById({ Type: 1, PropertyId, BuyerId, BuyerNo: 1 });
  }

  /** A cheque belongs to the buyer it is from. */
  private takeLead(id: Id, entries: readonly ProspectValue[]): void {
    this.cheque.startOver(this.draft.isStoredBuyer(id));
    this.draft.takeLead(id, entries);
  }

  private async followSave(reply: SavedInterestReply): Promise<unknown> {
    if (!hasCode(reply, ResponseCode.PASS)) return this.alerts.showMessage(reply);
    this.isSaved = true;
    const { translate, UnitInterest, isAboveView } = this.draft.source;
    void this.toasts.showToastMessage(reply, translate('mesg_AddUnitInterestSuccess'));
    // Going back keeps the interest's page from being in the history twice.
    if (!reply.Id || (isAboveView && sameId(reply.Id, UnitInterest?.Id)))
      return this.navigator.back();
    const view = interestViewLink.at({ unitInterestId: reply.Id });
    // The loader stays until that page shows it for its own request.
    return this.loading.during(this.navigator.open(view, undefined, { replace: true }));
  }
}
