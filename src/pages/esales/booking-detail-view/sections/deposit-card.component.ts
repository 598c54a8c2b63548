import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { filter } from 'rxjs';
import { AppLife } from '#core/platform/app-life';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { RowGroupComponent } from '#domain/booking-ui/row-group/row-group.component';
import { SumLinesComponent } from '#domain/booking-ui/sum-lines/sum-lines.component';
import { NvUploadFileComponent } from '#domain/documents/upload-file/upload-file.component';
import { reloadOnChange } from '#shared/page/while-shown';
import { DepositActions } from '../deposit-actions';
import type { DepositView } from './deposit-rows';

/** A booking's deposit, or its parts with their proofs, and what is still to be paid. */
@Component({
  selector: 'app-deposit-card',
  imports: [IonButton, NvUploadFileComponent, RowGroupComponent, SumLinesComponent, TranslatePipe],
  templateUrl: './deposit-card.component.html',
  styleUrl: './deposit-card.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DepositCardComponent {
  readonly deposit = input.required<DepositView>();

  protected readonly actions = inject(DepositActions);

  constructor() {
    // The buyer may have paid while the app was away.
    const returns = inject(AppLife).resumed.pipe(filter(() => this.deposit().awaitsPayment));
    reloadOnChange(returns, () => this.actions.onlinePayment.refresh());
  }
}
