import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import type { Id } from '#core/models/id';
import { RippleEffectDirective } from '#shared/directives/ripple-effect.directive';

/** A tab of the strip. */
export interface RadioTabItem<Key extends Id = Id> {
  key: Key;
  /** The label, translated. */
  value: string;
  selected?: boolean;
}

/** A row of text tabs inside a page. It reports every tap, also one on the selected tab. */
@Component({
  selector: 'app-nv-radio-tab',
  imports: [RippleEffectDirective],
  template: `
    @for (tab of data(); track tab.key) {
      <button
        type="button"
        class="nv-tab"
        rippleEffect
        [attr.aria-current]="tab.key === selectedKey() || null"
        (click)="select(tab)"
      >
        {{ tab.value }}
      </button>
    }
  `,
  styleUrl: './radio-tab.component.scss',
  host: { '[class]': 'customClass()', '[class.at-start]': 'flexStart()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvRadioTabComponent<Key extends Id = Id> {
  readonly data = input<readonly RadioTabItem<Key>[]>([]);
  /** The tabs are at the start of the row and don't share its width. */
  readonly flexStart = input(false, { transform: booleanAttribute });
  /** A style class for the strip. */
  readonly customClass = input('');
  readonly tabChanged = output<RadioTabItem<Key>>();

  protected readonly selectedKey = linkedSignal(() => this.data().find((tab) => tab.selected)?.key);

  protected select(tab: RadioTabItem<Key>): void {
    this.selectedKey.set(tab.key);
    this.tabChanged.emit({ ...tab, selected: true });
  }
}
