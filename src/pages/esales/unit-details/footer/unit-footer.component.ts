import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { ModalPageInputs } from '#core/modals/modal-pages';
import { Modals } from '#core/modals/modals';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { BookingEntry } from '../booking-entry';
import { UnitHold } from '../hold/unit-hold';
import { ShownUnit } from '../shown-unit';

/** The buttons that hold and book the unit, and those with which a prospect enquires or reserves. */
@Component({
  selector: 'app-unit-footer',
  imports: [IonButton, TranslatePipe],
  templateUrl: './unit-footer.component.html',
  styleUrl: './unit-footer.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitFooterComponent {
  /** The booking buttons belong to the first tab alone. */
  readonly onInformationTab = input.required<boolean>();
  /** The user is a prospect who may reserve online. */
  readonly isReservationEnabled = input.required<boolean>();

  private readonly shown = inject(ShownUnit);
  private readonly modals = inject(Modals);

  protected readonly holds = inject(UnitHold);
  protected readonly booking = inject(BookingEntry);
  protected readonly isProspect = inject(Rights).isProspect;
  protected readonly rules = this.shown.rules;
  protected readonly showFooter = computed(
    () => this.onInformationTab() && (this.rules().showReserve || this.rules().showViewBooking),
  );

  protected enquire(): void {
    const maxUnit = this.shown.project().maxUnitInterest;
    const unitInterestInfo = { unitId: this.shown.unit().Id, unitName: this.shown.name(), maxUnit };
    this.gotoSelfRegister({ unitInterestInfo });
  }

  protected reserve(): void {
    this.gotoSelfRegister({ reserveUnitInfo: this.shown.unit() });
  }

  private gotoSelfRegister(about: Partial<ModalPageInputs['visitorForm']>): void {
    const selectedProjectId = this.shown.project().Id;
    void this.modals.open('visitorForm', { selectedProjectId, viewAsModal: true, ...about });
  }
}
