import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import { LostOrderNo } from '#core/constants/lead-codes';
import { sameId } from '#core/functions/ids';
import type { FieldOption } from '#core/models/field-setting';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import { StatusChipsComponent } from '#shared/fields/status-chips/status-chips.component';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import type { Lead } from '../../lead';
import { asOptions, sharedValue, targetsOf } from './action-choices';
import { ACTION_FORM, type ActionForm } from './action-form';

/** More statuses than this are shown in a select. */
const MOST_CHIPS = 3;

/** Asks which status leads get. */
@Component({
  selector: 'app-status-form',
  imports: [SelectFieldComponent, StatusChipsComponent, TextFieldComponent, TranslatePipe],
  template: `
    @let label = 'lbl_Status' | translate;
    @if (hasChips) {
      <app-status-chips
        name="status"
        [label]="label"
        [options]="statuses"
        [selectedStatus]="target()[0]?.Value"
        (picked)="target.set([$event])"
      />
    } @else {
      <h2>{{ 'txt_From' | translate }}</h2>
      <app-text-field
        name="moveLeadFrom"
        [label]="label"
        [text]="targets().from"
        [readOnly]="true"
      />
      <h2>{{ 'txt_To' | translate }}</h2>
      <app-select-field
        [label]="label"
        [options]="targets().options"
        [chosen]="target()"
        (picked)="target.set($event)"
      />
    }
  `,
  styleUrl: './action-form.scss',
  providers: [{ provide: ACTION_FORM, useExisting: StatusFormComponent }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StatusFormComponent implements ActionForm {
  readonly leads = input.required<readonly Lead[]>();

  protected readonly statuses = asOptions(
    inject(GlobalService).CrmStatusSettings.filter(({ OrderNo }) => OrderNo !== LostOrderNo),
  );
  protected readonly hasChips = this.statuses.length <= MOST_CHIPS;
  protected readonly targets = computed(() => targetsOf(this.statuses, this.leads(), 'StatusId'));
  /** Chips start on the status that the leads have, the select on the next one. */
  protected readonly target = linkedSignal<readonly FieldOption[]>(() => {
    const start = this.hasChips ? sharedValue(this.leads(), 'StatusId') : this.targets().preset;
    return this.statuses.filter(({ Value }) => sameId(Value, start));
  });

  readonly values = computed(() => {
    const [target] = this.target();
    return target && { StatusId: target.Value };
  });
}
