import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvBookingInputComponent } from '#domain/booking-ui/input/booking-input.component';
import {
  AddButtonComponent,
  PartTitleComponent,
  RemoveButtonComponent,
} from '#domain/booking-ui/part-title/part-title.component';
import { NvUploadFileComponent } from '#domain/documents/upload-file/upload-file.component';
import { FormFocus } from '#shared/fields/form-focus';
import { DepositProofs } from '../../form/deposits/deposit-proofs';
import { depositCardId, type PartialDeposits } from '../../form/deposits/partial-deposits';
import { OpenBooking } from '../../form/open-booking';

/** A card for each part of a deposit, with its fields and its proof. */
@Component({
  selector: 'app-partial-deposits',
  imports: [
    AddButtonComponent,
    NvBookingInputComponent,
    NvUploadFileComponent,
    PartTitleComponent,
    RemoveButtonComponent,
    TranslatePipe,
  ],
  template: `
    @let parts = deposits();
    @for (deposit of parts.list(); track deposit) {
      @let title = term() + ' ' + ($index + 1);
      <div class="card" role="group" [id]="cardId($index)" [attr.aria-label]="title">
        <app-part-title [text]="title">
          <app-remove-button [name]="title" (click)="proofs.removeDeposit(deposit)" />
        </app-part-title>
        <div class="nv-fields">
          @for (field of parts.fields; track $index) {
            <app-nv-booking-input [value]="field" [inputBindingValue]="deposit.values" />
          }
          @if (parts.allowUploadDepositDoc) {
            <app-nv-upload-file
              desktop
              [fileConfig]="deposit.proof()"
              [screenMode]="screenMode()"
              (onUpload)="proofs.uploadPaymentDoc(deposit, $event.file)"
              (onOpenDoc)="proofs.open(deposit)"
              (onRemoveDoc)="proofs.removeProof(deposit)"
            />
          }
        </div>
      </div>
    }
    @if (parts.canAdd()) {
      <app-add-button [text]="('lbl_Add' | translate) + ' ' + term()" (click)="addDeposit()" />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .card {
      padding-block: var(--nv-2) 6px;
      border-top: 1px solid var(--nv-line);
    }

    .card + .card {
      margin-top: var(--nv-3);
    }

    .nv-fields {
      margin-top: 10px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PartialDepositsComponent {
  readonly deposits = input.required<PartialDeposits>();
  /** The project's word for a deposit. */
  readonly term = input.required<string>();
  readonly screenMode = input.required<'create' | 'edit'>();

  protected readonly proofs = new DepositProofs(this.deposits, inject(OpenBooking));
  protected readonly cardId = depositCardId;
  private readonly focus = inject(FormFocus);

  /** The new card is above the button, so Tab would otherwise skip it. */
  protected addDeposit(): void {
    this.deposits().add();
    void this.focus.moveTo(depositCardId(this.deposits().list().length - 1));
  }
}
