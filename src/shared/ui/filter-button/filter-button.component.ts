import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** The content of a button that opens filters, with the number of those in force. The screen provides the button. */
@Component({
  selector: 'app-nv-filter-button',
  imports: [TranslatePipe],
  template: `
    @if (isDesktop()) {
      <i class="owicon-filter nv-icon-small" aria-hidden="true"></i>
      {{ 'lbl_Filter_Title' | translate }}
      @if (count()) {
        ({{ count() }})
      }
    } @else {
      <i
        class="owicon-filter nv-icon"
        role="img"
        [attr.aria-label]="'lbl_Filter_Title' | translate"
      ></i>
      @if (count()) {
        <span class="nv-count">{{ count() }}</span>
      }
    }
  `,
  styleUrl: './filter-button.component.scss',
  host: { '[class.active]': 'count()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvFilterButtonComponent {
  readonly filterApplied = input<number>();

  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly count = computed(() => Math.max(this.filterApplied() ?? 0, 0));
}
