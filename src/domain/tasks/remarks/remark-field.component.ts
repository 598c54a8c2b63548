import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { FieldOption } from '#core/models/field-setting';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { asOptions } from '#domain/leads/actions/selected-lead/action-choices';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { OTHERS, RemarkChoice } from './remark-choice';

/** The organisation's ready-made remarks, with "Others" at one end. Call it in an injection context. */
export function remarkChoice(placeOfOthers: 'first' | 'last'): RemarkChoice {
  const readyMade = asOptions(inject(GlobalService).TaskNotes.DefaultNotes ?? []);
  const Label = inject(TranslationService).translate('lbl_Others');
  const others: FieldOption = { Value: OTHERS, Label };
  return new RemarkChoice(
    placeOfOthers === 'first' ? [others, ...readyMade] : [...readyMade, others],
  );
}

/** The select of a remark, and after "Others" the box to write it in. */
@Component({
  selector: 'app-remark-field',
  imports: [SelectFieldComponent, TextFieldComponent, TranslatePipe],
  template: `
    <app-select-field
      [label]="'lbl_Remarks' | translate"
      [options]="remark().options"
      [chosen]="chosen()"
      (picked)="remark().choose($event[0])"
    />
    @if (remark().isTyped()) {
      <app-text-field
        kind="area"
        name="others"
        [label]="'lbl_Others' | translate"
        [maxLength]="5000"
        [(text)]="remark().text"
      />
    }
  `,
  host: { class: 'nv-fields' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RemarkFieldComponent {
  readonly remark = input.required<RemarkChoice>();

  protected readonly chosen = computed(() => [this.remark().chosen() ?? []].flat());
}
