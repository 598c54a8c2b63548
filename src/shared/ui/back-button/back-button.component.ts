import { booleanAttribute, ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { PageLink } from '#core/navigation/page-link';
import { PageNavigator } from '#core/navigation/page-navigator';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { DebounceClickDirective } from '#shared/directives/debounce-click.directive';

/** Goes back one page, also at a double tap. On wide screens the breadcrumbs replace it, unless set otherwise. */
@Component({
  selector: 'app-nv-back-button',
  imports: [DebounceClickDirective, TranslatePipe],
  template: `
    <button
      type="button"
      appDebounceClick
      class="nv-tap owicon-arrow-back nv-back-button-container"
      [class.nv-back-button-container--show]="showInDesktop()"
      [attr.aria-label]="'lbl_Back' | translate"
      (debounceClick)="navigateBack()"
    ></button>
  `,
  styles: `
    @media (min-width: 959px) {
      .nv-back-button-container:not(.nv-back-button-container--show) {
        display: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvBackButtonComponent {
  readonly showInDesktop = input(false, { transform: booleanAttribute });
  /** Where it leads when the app has no earlier page; the first screen when absent. */
  readonly fallback = input<PageLink<unknown>>();

  private readonly navigator = inject(PageNavigator);

  navigateBack(): void {
    this.navigator.back(this.fallback());
  }
}
