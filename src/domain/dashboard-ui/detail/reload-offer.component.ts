import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { NvWidgetLoadingComponent } from '#shared/ui/widget-loading/widget-loading.component';

/** Says above a page's list that its last load has failed, and offers to try again. Otherwise it takes up no space. */
@Component({
  selector: 'app-reload-offer',
  imports: [NvWidgetLoadingComponent],
  template: `<app-nv-widget-loading [error]="of().failed()" (reload)="of().run()" />`,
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
