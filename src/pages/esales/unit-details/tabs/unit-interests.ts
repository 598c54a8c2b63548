import { inject, Injectable } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { accepted, answered, RefusedError } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { interestFormLink, interestViewLink } from '#domain/interests/interest-links';
import type { UnitInterestGroup } from '#domain/units/records/interest-records';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import { pageNavigator } from '#shared/page/page-navigator';
import { send } from '#shared/page/send';
import { ShownUnit } from '../shown-unit';

/** The buyers who are interested in the page's unit. */
@Injectable()
export class UnitInterests {
  private readonly shown = inject(ShownUnit);
  private readonly units = inject(UnitService);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();

  private readonly list = load(() => this.fetchGroups(), { loader: true });
  private readonly detail = load((id: Id) => this.fetchDetail(id), {
    loader: true,
    onLoaded: (UnitInterest) => this.navigator.open(interestFormLink, { UnitInterest }),
    onError: () => this.alerts.showError(this.text('lbl_ErrorLoadUnitInterest')),
  });
  private readonly deleteUnitInterest = send(
    (UnitInterestId: Id) => this.units.deleteUnitInterestItem({ UnitInterestId }),
    {
      announce: () => this.events.setInterestChanged([]),
      onAccepted: ({ Message }) =>
        void this.toasts.presentToast(Message || this.text('msg_DeleteUnitInterestSuccess')),
      onRefused: (reply) =>
        this.alerts.showError(reply ? reply.Message : this.text('msg_DeleteUnitInterestError')),
    },
  );

  /** None before the first load. */
  readonly groups = this.list.value;
  readonly failed = this.list.failed;

  loadUnitInterestList(): void {
    if (this.shown.isLoaded()) void this.list.run();
  }

  /** Opens the form for a new interest in the unit. */
  add(): void {
    void this.navigator.open(interestFormLink, this.shown.routeState);
  }

  view(unitInterestId: Id): void {
    void this.navigator.open(interestViewLink.at({ unitInterestId }), this.shown.routeState);
  }

  /** Loads an interest, and opens the form on it. */
  edit(id: Id): void {
    void this.detail.run(id);
  }

  /** Asks, then deletes an interest. */
  async remove(id: Id): Promise<void> {
    const message = this.text('txt_DeleteUnitInterestConfirm');
    if (await this.alerts.confirm({ message })) await this.deleteUnitInterest(id);
  }

  private async fetchGroups(): Promise<UnitInterestGroup[]> {
    const reply = await this.units.GetUnitInterestList({ UnitId: this.shown.unit().Id });
    return answered(reply).ListUnitInterest ?? [];
  }

  private async fetchDetail(UnitInterestId: Id) {
    const reply = accepted(await this.units.getUnitInterestDetails({ UnitInterestId }));
    if (!reply.UnitInterestDetail) throw new RefusedError(reply);
    return reply.UnitInterestDetail;
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
