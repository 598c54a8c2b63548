import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { QuickChoice } from '#core/models/locale-settings';

/** A row of chips that narrow the project list with one tap each. */
@Component({
  selector: 'app-nv-quick-filter-new',
  template: `
    @for (chip of data(); track $index) {
      <button
        type="button"
        class="nv-chip"
        [attr.aria-pressed]="!!chip.Selected"
        (click)="changed.emit({ ...chip, Selected: !chip.Selected })"
      >
        {{ chip.Name }}
      </button>
    }
  `,
  host: { class: 'nv-scroll' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvQuickFilterNewComponent {
  readonly data = input.required<readonly QuickChoice[]>();
  /** The tapped chip, `Selected` as the user now wants it. */
  readonly changed = output<QuickChoice>();
}
