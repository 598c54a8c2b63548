import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** Says that some prices come from public records. */
@Component({
  selector: 'app-price-disclaimer',
  imports: [TranslatePipe],
  template: `<i class="owicon-info" aria-hidden="true"></i> {{ 'mesg_ShowURA' | translate }}`,
  styles: `
    :host {
      display: flex;
      align-items: baseline;
      gap: var(--nv-2);
      margin-block: var(--nv-3);
    }
  `,
  host: { class: 'nv-small nv-hint' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PriceDisclaimerComponent {}
