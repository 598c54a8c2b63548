import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';

/**
 * The close button in the header of a modal or page. Its `click` closes: `<app-close-button slot="start"
 * (click)="close()" />`
 */
@Component({
  selector: 'app-close-button',
  imports: [TranslatePipe],
  template: `
    <button
      type="button"
      class="nv-tap owicon-cancel"
      [attr.aria-label]="'btn_Close' | translate"
    ></button>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CloseButtonComponent {}
