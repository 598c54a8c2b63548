import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvBookingInputComponent } from '#domain/booking-ui/input/booking-input.component';
import type { FieldSection } from '#domain/booking-ui/input/field-section';
import {
  AddButtonComponent,
  PartTitleComponent,
  RemoveButtonComponent,
} from '#domain/booking-ui/part-title/part-title.component';
import { FormFocus } from '#shared/fields/form-focus';
import type { Place } from '#shared/pickers/places/parsed-address';

let nextId = 0;

/** The compulsory fields of a section, then its optional ones or the button that adds them. */
@Component({
  selector: 'app-field-section',
  imports: [
    AddButtonComponent,
    NvBookingInputComponent,
    PartTitleComponent,
    RemoveButtonComponent,
    TranslatePipe,
  ],
  template: `
    @if (heading() && (hasCompulsory() || !section().showsOptional())) {
      <app-part-title [text]="heading()">
        @if (!hasCompulsory()) {
          <app-add-button [text]="addKey() | translate" (click)="addOptional()" />
        }
      </app-part-title>
    }
    @for (part of section().shownParts(); track part) {
      @if (part === section().optional) {
        @let title = (!hasCompulsory() && heading()) || (optionalKey() | translate);
        <app-part-title [id]="optionalTitleId" [text]="title">
          <app-remove-button [name]="title" (click)="section().removeOptional()" />
        </app-part-title>
      }
      @if (part.fields().length) {
        <div class="nv-fields" [attr.id]="ids()[$index]">
          @for (field of part.fields(); track $index) {
            <app-nv-booking-input
              [value]="field"
              [inputBindingValue]="part.record"
              (onSelectBuyer)="selectBuyer.emit()"
              (onPopulateAddress)="placePicked.emit($event.AddressToPopulate)"
            />
          }
        </div>
      }
    }
    @if (addsBelow()) {
      <app-add-button [text]="addKey() | translate" (click)="addOptional()" />
    }
  `,
  styles: `
    @use './card';

    .nv-fields {
      @include card.fields;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FieldSectionComponent {
  readonly section = input.required<FieldSection>();
  /** Translated. Where there are no compulsory fields, it heads the optional ones. */
  readonly heading = input('');
  /** The translation keys of the optional part's heading and of the button that adds it. */
  readonly optionalKey = input('lbl_AdditionalInfo');
  readonly addKey = input('lbl_AddAdditionalInfo');
  /** The element ids of the two parts. */
  readonly ids = input<readonly string[]>([]);
  /** The link beside a name was tapped. */
  readonly selectBuyer = output();
  /** A suggestion under the street address was tapped. */
  readonly placePicked = output<Place>();

  private readonly focus = inject(FormFocus);
  protected readonly optionalTitleId = `optionalFields${nextId++}`;
  protected readonly hasCompulsory = computed(() => this.section().compulsory.fields().length > 0);
  /** The button is below the fields, unless it is beside the heading. */
  protected readonly addsBelow = computed(() => {
    const { optional, showsOptional } = this.section();
    return (
      optional.fields().length > 0 && !showsOptional() && (this.hasCompulsory() || !this.heading())
    );
  });

  /** The button disappears, so the focus moves to the heading of the fields that replace it. */
  protected addOptional(): void {
    this.section().addOptional();
    void this.focus.moveTo(this.optionalTitleId);
  }
}
