import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { FormMode } from '#core/constants/form-codes';
import type { Id } from '#core/models/id';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { AmountFieldComponent } from '#domain/pricing/amount-field/amount-field.component';
import type { Money } from '#domain/pricing/money';
import {
  type MultiselectEntry,
  MultiselectWithCheckboxComponent,
} from '#shared/pickers/multiselect/multiselect.component';
import { PartTitleComponent, RemoveButtonComponent } from '../part-title/part-title.component';

/** A discount that the unit offers. */
export interface DiscountOption extends MultiselectEntry {
  id: Id;
}

/** The discounts of a booking and their total. It reports choices and edits; the form works out the amounts. */
@Component({
  selector: 'app-nv-booking-discount',
  imports: [
    AmountFieldComponent,
    MultiselectWithCheckboxComponent,
    PartTitleComponent,
    RemoveButtonComponent,
    TranslatePipe,
  ],
  template: `
    @let title = 'lbl_Discount' | translate;
    <app-part-title [text]="title">
      @if (editDiscount()) {
        <app-remove-button [name]="title" (click)="onRemoveSection.emit()" />
      }
    </app-part-title>
    <div class="nv-fields">
      <app-multiselect-with-checkbox
        [data]="DiscountDDLOptions()"
        [clearSelection]="clearDiscountSelection()"
        [disabled]="isEdit() && !editDiscount()"
        (checkBoxClick)="onDiscountSelection.emit($event)"
      />
      @if (showsTotal()) {
        <dl class="nv-lines">
          <div>
            <dt>{{ 'lbl_DiscountAmount' | translate }}</dt>
            <dd>{{ formattedRunningDiscount() }}</dd>
          </div>
        </dl>
      }
      @if (takesTotal()) {
        <app-amount-field
          [label]="'lbl_DiscountAmount' | translate"
          [text]="formattedRunningDiscount()"
          [bare]="runningDiscount() ? money().bare(runningDiscount()) : ''"
          (edited)="onDiscountAmoutChange.emit(money().read($event))"
        />
      }
    </div>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 0.625rem;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvBookingDiscountComponent {
  readonly DiscountDDLOptions = input.required<readonly DiscountOption[]>();
  /** The choices in a new list count as just made. */
  readonly clearDiscountSelection = input(false);
  /** The total discount. */
  readonly runningDiscount = input(0);
  readonly money = input.required<Money>();
  /** The total may be typed. */
  readonly editDiscountAmount = input(false);
  /** The choice of discounts may be changed. */
  readonly editDiscount = input(false);
  readonly screenMode = input<FormMode>(FormMode.Create);
  /** The whole list after each change, and at the start when something is selected. */
  readonly onDiscountSelection = output<DiscountOption[]>();
  /** The total that the user has typed, when the box is left. */
  readonly onDiscountAmoutChange = output<number>();
  readonly onRemoveSection = output();

  protected readonly isEdit = computed(() => this.screenMode() === FormMode.Edit);
  protected readonly formattedRunningDiscount = computed(() =>
    this.money().format(this.runningDiscount(), 2),
  );
  protected readonly takesTotal = computed(() =>
    this.isEdit() ? this.editDiscount() : this.editDiscountAmount(),
  );
  protected readonly showsTotal = computed(
    () => !this.takesTotal() && this.DiscountDDLOptions().length > 0 && !!this.runningDiscount(),
  );
}
