import { computed, inject, Injectable } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { merge } from 'rxjs';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { accepted, hasCode, isAccepted, RefusedError } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { InterestCheque } from '#domain/interests/interest-cheque';
import { interestFields } from '#domain/interests/interest-fields';
import { interestFormLink, interestViewLink } from '#domain/interests/interest-links';
import { pageProject } from '#domain/projects/selection/page-project';
import type { UnitInterestDetail } from '#domain/units/records/interest-records';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { send } from '#shared/page/send';
import { reloadOnChange } from '#shared/page/while-shown';

/** The interest of the page's address: loads it with its project and unit, and edits or deletes it. */
@Injectable()
export class ShownInterest {
  private readonly units = inject(UnitService);
  private readonly globals = inject(GlobalService);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();
  private readonly project = pageProject();
  private readonly id = inject(ActivatedRoute).snapshot.paramMap.get('unitInterestId') ?? '';
  /** The unit that the user came from. */
  private readonly origin = pageState(interestViewLink)()?.UnitDetails;

  private readonly interest = load(() => this.fetchInterest(), {
    loader: true,
    onLoaded: (interest) => this.follow(interest),
    onError: (error) => this.fail(error),
  });
  private readonly unit = load(
    (UnitId: Id) => {
      const IsMarketplace = !!this.project.record()?.isMarketplace;
      return this.units.getUnitDetails({ Filter: {}, UnitId, Sort: {}, IsMarketplace });
    },
    {
      onLoaded: (reply) =>
        isAccepted(reply) ||
        hasCode(reply, ResponseCode.ZERO_STATE) ||
        this.alerts.showError(this.text('lbl_ErrorLoadUnitDetails')),
      onError: () => this.alerts.showError(this.text('lbl_ErrorLoadUnits')),
    },
  );
  private readonly sendDeletion = send(
    () => this.units.deleteUnitInterestItem({ UnitInterestId: this.id }),
    {
      // This page is notified too, and closes when the interest is gone.
      announce: () => this.events.setInterestChanged([]),
      onAccepted: ({ Message }) =>
        void this.toasts.presentToast(Message || this.text('msg_DeleteUnitInterestSuccess')),
      onRefused: (reply) =>
        this.alerts.showError(reply ? reply.Message : this.text('msg_DeleteUnitInterestError')),
    },
  );

  readonly fields = interestFields(this.globals.LeadConfigJson, this.globals.InterestConfigJson);
  readonly cheque = new InterestCheque(this.fields.chequeImage, this.id);
  readonly detail = this.interest.value;
  /** The interest has arrived and its project is selected, under which an edit is saved. */
  readonly isReady = computed(() => !!this.detail() && !!this.project.record());

  constructor() {
    // The buyer's name leads to their lead, where their data may be corrected.
    const changes = merge(this.events.onInterestChanged(), this.events.onLeadsChanged());
    reloadOnChange(changes, () => this.read());
    if (this.id.trim()) this.read();
    else this.giveUp('Unit Interest Id is required');
  }

  /** Opens the form on the interest as it is stored now: its buyer is saved into the lead. */
  async edit(): Promise<void> {
    if (!this.isReady() || !(await this.interest.run())) return;
    const UnitDetails = this.origin ?? this.unit.value()?.Unit ?? undefined;
    const state = { UnitDetails, UnitInterest: this.detail(), isAboveView: true };
    await this.navigator.open(interestFormLink, state);
  }

  /** Asks, then deletes the interest. */
  async delete(): Promise<void> {
    if (!this.isReady()) return;
    const message = this.text('txt_DeleteUnitInterestConfirm');
    if (await this.alerts.confirm({ message })) await this.sendDeletion();
  }

  /** The page of a deleted interest closes without a message, wherever it is in the history. */
  private read(): void {
    if (this.units.isInterestDeleted(this.id)) this.navigator.back();
    else void this.interest.run();
  }

  private async fetchInterest(): Promise<UnitInterestDetail> {
    const body = { UnitInterestId: this.id, SkipThisUnitText: !this.origin };
    const reply = accepted(await this.units.getUnitInterestDetails(body));
    if (!reply.UnitInterestDetail) throw new RefusedError(reply);
    return reply.UnitInterestDetail;
  }

  private async follow(interest: UnitInterestDetail): Promise<void> {
    this.cheque.showStored(interest);
    if (this.project.record()) return;
    if (!(await this.project.open(interest.PropertyId ?? ''))) this.navigator.back();
    else if (!this.origin && interest.UnitId) await this.unit.run(interest.UnitId);
  }

  /** Without a reply, an interest that is on screen stays there. */
  private fail(error: unknown): void {
    const message = this.text('lbl_ErrorLoadUnitInterest');
    if (this.detail() && !(error instanceof RefusedError)) void this.alerts.showError(message);
    else this.giveUp(message);
  }

  private giveUp(message: string): void {
    void this.alerts.showError(message);
    this.navigator.back();
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
