import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { LoadFailureComponent } from '#shared/page/load-failure.component';

/** Says above a page's list that its last load has failed, and offers to try again. Otherwise it takes up no space. */
@Component({
  selector: 'app-reload-offer',
  imports: [LoadFailureComponent],
  template: `
    @if (of().failed()) {
      <app-load-failure textKey="txt_UnableRespServer" (reload)="of().run()" />
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReloadOfferComponent {
  /** A `load` that runs without arguments. */
  readonly of = input.required<{ failed(): boolean; run(): unknown }>();
}
