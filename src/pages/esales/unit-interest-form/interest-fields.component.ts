import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { addressValues } from '#domain/booking-ui/input/address-values';
import { NvBookingInputComponent } from '#domain/booking-ui/input/booking-input.component';
import type { FieldSection } from '#domain/booking-ui/input/field-section';
import { AddButtonComponent } from '#domain/booking-ui/part-title/part-title.component';
import type { Place } from '#shared/pickers/places/parsed-address';

/** The compulsory fields of a section, then its optional ones or the button that shows them. */
@Component({
  selector: 'app-interest-fields',
  imports: [AddButtonComponent, NvBookingInputComponent, TranslatePipe],
  template: `
    <div class="nv-fields">
      @for (part of section().shownParts(); track part) {
        @for (field of part.fields(); track field) {
          <app-nv-booking-input
            [value]="field"
            [inputBindingValue]="part.record"
            [locked]="lockedNames().includes(field.FieldName)"
            (onSelectBuyer)="selectBuyer.emit()"
            (onPopulateAddress)="takeAddress($event.AddressToPopulate)"
          />
        }
      }
    </div>
    @if (section().optional.fields().length && !section().showsOptional()) {
      <app-add-button
        [text]="'lbl_AddAdditionalInfo' | translate"
        (click)="section().addOptional()"
      />
    }
  `,
  styles: `
    app-add-button {
      margin-block: var(--nv-1) calc(-1 * var(--nv-3));
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InterestFieldsComponent {
  readonly section = input.required<FieldSection>();
  /** The names of fields that can't be changed. */
  readonly lockedNames = input<readonly string[]>([]);
  /** The link beside a name was tapped. */
  readonly selectBuyer = output();

  protected takeAddress(place: Place): void {
    this.section().patch((fields) => addressValues(place, fields));
  }
}
