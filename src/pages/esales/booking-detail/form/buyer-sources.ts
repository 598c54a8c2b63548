import { DestroyRef, inject, Injectable } from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { sameId } from '#core/functions/ids';
import { accepted } from '#core/functions/reply-codes';
import type { ModalPageInputs } from '#core/modals/modal-pages';
import { BuyerSearch } from '#domain/booking-ui/buyer-search/buyer-search';
import { type Buyer, leadRecord } from '#domain/booking-ui/input/buyer';
import type { BuyerSearchItem } from '#domain/bookings/booking-requests';
import { BookingService } from '#domain/bookings/booking.service';
import type { BookingForm } from './booking-form';
import { FormAlerts } from './form-alerts';
import { OpenBooking } from './open-booking';

/** Whose values are asked for. */
const ProspectType = { LEAD: 1, BALLOT: 3 } as const;

/** The ballot with which a new booking is opened. */
export type PassedBallot = ModalPageInputs['bookingForm']['data'];

/** Fills the buyers from what the service knows: one from a lead, or all from a ballot. */
@Injectable()
export class BuyerSources {
  private readonly documents = inject(OpenBooking).documents;
  private readonly search = inject(BuyerSearch);
  private readonly bookings = inject(BookingService);
  private readonly alerts = inject(FormAlerts);
  private readonly loading = inject(LoadingService);
  private readonly page = inject(DestroyRef);

  /** Lets the user choose a lead for one buyer. A failure changes nothing. */
  async openBuyerSearchModal({ source, buyers }: BookingForm, buyer: Buyer): Promise<void> {
    const PropertyId = source.project.Id;
    const BuyerNo = buyers.list().indexOf(buyer) + 1;
    const lead = await this.search.ask({ PropertyId, BuyerIndx: BuyerNo });
    if (!lead || this.page.destroyed) return;
    const body = { Type: ProspectType.LEAD, PropertyId, BuyerId: lead.Id, BuyerNo };
    const entries = (await this.replyTo(this.bookings.geProspectForAssignById(body)))
      ?.SelectedBuyer;
    if (entries?.length) buyer.takeLead(leadRecord(lead.Id, entries), source.callingCodes);
  }

  /** Lets the user choose the ballot. */
  async openBallotSearchModal(form: BookingForm): Promise<void> {
    const ballot = await this.search.ask({
      PropertyId: form.source.project.Id,
      searchByBallotOnly: true,
    });
    if (ballot && !this.page.destroyed) await this.getBuyerInfoForBookingByBallot(form, ballot);
  }

  /** Takes over the opener's ballot. If its buyers can't be loaded, its number is kept and the buyers stay empty. */
  async updateBallotInfo(form: BookingForm, passed: PassedBallot): Promise<void> {
    if (!form.showsBallot || !passed?.BallotId) return;
    const { BallotId, BallotNumber = '' } = passed;
    form.ballot.choose({ BallotNumber, BallotDetailId: BallotId });
    const body = {
      Module: 1,
      Section: 1,
      Keyword: BallotNumber,
      PropertyId: form.source.project.Id,
    };
    const reply = await this.replyTo(this.bookings.getBallotSearchResult(body));
    if (this.page.destroyed) return;
    const ballot = reply?.SearchResult?.find(({ BallotDetailId }) =>
      sameId(BallotDetailId, BallotId),
    );
    if (ballot) await this.getBuyerInfoForBookingByBallot(form, ballot);
  }

  /** The ballot counts only together with its buyers, so a failure leaves the form as it was. */
  private async getBuyerInfoForBookingByBallot(
    form: BookingForm,
    ballot: BuyerSearchItem,
  ): Promise<void> {
    const request = this.bookings.geProspectListForAssignById({
      Type: ProspectType.BALLOT,
      PropertyId: form.source.project.Id,
      BuyerId: ballot.Id,
      BuyerNo: 1,
      BallotNumber: ballot.BallotNumber,
      ReferenceId: form.referenceId,
    });
    // A reply with buyers counts whatever its code is, like the one about a lead.
    const taken = request.then((reply) => (reply.SelectedBuyer?.length ? reply : accepted(reply)));
    const reply = await this.replyTo(taken);
    if (this.page.destroyed) return;
    if (!reply) return this.alerts.error();
    form.ballot.choose(ballot);
    form.buyers.restrictToBallot();
    form.buyers.takeBallot(ballot.Id, reply.SelectedBuyer);
    this.documents.takeFromBallot(reply.Documents);
  }

  /** Waits under the loader; nothing when the request fails. */
  private replyTo<Reply>(request: Promise<Reply>): Promise<Reply | undefined> {
    return this.loading.whileReading(request, this.page).catch(() => undefined);
  }
}
