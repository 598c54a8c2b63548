import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { FieldOption } from '#core/models/field-setting';
import type { Id } from '#core/models/id';

/** Two or three choices side by side, each with its icon. */
@Component({
  selector: 'app-status-chips',
  template: `
    <fieldset [disabled]="readOnly()" [attr.aria-describedby]="fault() ? name() + '-fault' : null">
      <legend>{{ label() }}</legend>
      @for (option of options(); track option.Value) {
        <label>
          <input
            type="radio"
            [name]="name()"
            [checked]="isSelected(option)"
            [disabled]="option.disable"
            (change)="picked.emit(option)"
          />
          @if (option.IconClass) {
            <i [class]="option.IconClass" aria-hidden="true"></i>
          }
          {{ option.Label }}
        </label>
      }
    </fieldset>
    @if (fault(); as fault) {
      <p [id]="name() + '-fault'">{{ fault }}</p>
    }
  `,
  styleUrl: './status-chips.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StatusChipsComponent {
  readonly name = input.required<string>();
  readonly label = input('');
  readonly options = input.required<readonly FieldOption[]>();
  /** `Value` of the chosen option. */
  readonly selectedStatus = input<Id>();
  readonly readOnly = input(false);
  /** The error message. */
  readonly fault = input<string>();
  readonly picked = output<FieldOption>();

  protected isSelected({ Value }: FieldOption): boolean {
    return sameId(Value, this.selectedStatus());
  }
}
