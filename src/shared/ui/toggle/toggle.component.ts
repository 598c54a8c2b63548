import {
  ChangeDetectionStrategy,
  Component,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { GreyScaleDirective } from '#shared/directives/grey-scale.directive';

/** A choice of a toggle. */
export interface ToggleItem {
  /** Translated. */
  text: string;
  value: string;
  /** The choice to start with. */
  checked?: boolean;
}

/** A pill that switches between a few ways to show the same thing; sales value and volume by default. */
@Component({
  selector: 'app-nv-toggle',
  template: `
    @for (item of data(); track item.value) {
      <button type="button" [attr.aria-pressed]="isChosen(item)" (click)="onToggle(item)">
        {{ item.text }}
      </button>
    }
  `,
  styleUrl: './toggle.component.scss',
  host: { role: 'group' },
  hostDirectives: [{ directive: GreyScaleDirective, inputs: ['greyScale'] }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvToggleComponent {
  private readonly translation = inject(TranslationService);

  readonly data = input<readonly ToggleItem[]>([
    { text: this.translation.translate('lbl_Sales_Value'), value: '1', checked: true },
    { text: this.translation.translate('lbl_Sales_Volume'), value: '2' },
  ]);
  /** The `value` to choose; it overrides `checked`. */
  readonly selectedValue = input<Id>();
  /** The user has chosen another item. */
  readonly changed = output<ToggleItem>();

  private readonly chosen = linkedSignal(
    () => this.selectedValue() || this.data().find((item) => item.checked)?.value,
  );

  protected isChosen(item: ToggleItem): boolean {
    return sameId(item.value, this.chosen());
  }

  protected onToggle(item: ToggleItem): void {
    if (this.isChosen(item)) return;
    this.chosen.set(item.value);
    this.changed.emit({ ...item, checked: true });
  }
}
