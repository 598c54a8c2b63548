import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { sameId } from '#core/functions/ids';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { AmountFieldComponent } from '#domain/pricing/amount-field/amount-field.component';
import type { Money } from '#domain/pricing/money';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { NvDatetimeComponent } from '#shared/pickers/date-time/date-time.component';
import { NvSegmentComponent, type SegmentData } from '#shared/ui/segment/segment.component';
import { DepositMode, type SingleDeposit } from '../../form/deposits/single-deposit';

/** The fields of a deposit in one payment. */
@Component({
  selector: 'app-single-deposit',
  imports: [
    AmountFieldComponent,
    IonRadio,
    IonRadioGroup,
    NvDatetimeComponent,
    NvSegmentComponent,
    SelectFieldComponent,
    TextFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './single-deposit.component.html',
  styles: `
    ion-radio {
      padding-block: var(--nv-2);
      font: var(--nv-body);

      &::part(label) {
        white-space: normal;
      }
    }

    small {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SingleDepositComponent {
  readonly deposit = input.required<SingleDeposit>();
  readonly money = input.required<Money>();

  protected readonly depositMode: SegmentData = {
    label: '',
    data: [
      { name: 'Pay Offline', value: DepositMode.OFFLINE },
      { name: 'Pay Online', value: DepositMode.ONLINE },
    ],
  };
  protected readonly onlineOptions = [
    { value: 'sendemail', label: 'btn_SendEmailRequest', hint: 'txt_OnlinePaymentEmailIns' },
    { value: 'paynow', label: 'btn_PayNow', hint: 'txt_OnlinePaymentPaywNowIns' },
  ];
  protected readonly chosenMethod = computed(() => {
    const { methodOptions, method } = this.deposit();
    return methodOptions.filter(({ Value }) => sameId(Value, method()));
  });
}
