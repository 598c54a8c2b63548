import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { WidgetState } from '#domain/dashboard/widget-state';
import { NvWidgetLoadingComponent } from '#shared/ui/widget-loading/widget-loading.component';

/** The card that replaces a widget while it loads, and after a failure. Give it the widget's `--usual-height`. */
@Component({
  selector: 'app-widget-placeholder',
  imports: [NvWidgetLoadingComponent],
  template: `
    <app-nv-widget-loading
      [loading]="widget().loading()"
      [error]="widget().error()"
      (reload)="widget().run()"
    />
  `,
  styles: `
    /* Not after a failure: its button would stand far from the heading. */
    :host.nv-card.loading {
      min-height: var(--usual-height);
    }
  `,
  host: { class: 'nv-card', '[class.loading]': 'widget().loading()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceholderComponent {
  readonly widget = input.required<Pick<WidgetState<unknown>, 'loading' | 'error' | 'run'>>();
}
