import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { SelectionItem } from '#core/models/selection-item';

/** The entries of one block, as rows with radio buttons. */
@Component({
  selector: 'app-pick-choices',
  template: `
    @for (entry of entries(); track $index) {
      <button
        type="button"
        role="radio"
        class="nv-pick"
        [attr.aria-checked]="!!entry.checked"
        [attr.aria-disabled]="entry.disable || null"
        (click)="pick(entry, $event)"
      >
        <span class="nv-pick-text">{{ entry.text }}</span>
        <span class="nv-mark nv-mark--ring" [attr.data-extent]="entry.checked && 'all'"></span>
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  host: { role: 'radiogroup', '[attr.aria-label]': 'label()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickChoicesComponent {
  readonly entries = input.required<readonly SelectionItem[]>();
  readonly label = input.required<string>();
  readonly picked = output<SelectionItem>();

  protected pick(entry: SelectionItem, tap: Event): void {
    tap.stopPropagation(); // else the block would fold
    this.picked.emit(entry);
  }
}
