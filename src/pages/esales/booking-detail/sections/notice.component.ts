import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { InfoMessageComponent } from '#shared/ui/info-message/info-message.component';

/** A one-line remark above a part of the form. */
@Component({
  selector: 'app-form-notice',
  imports: [InfoMessageComponent],
  template: `<app-info-message
    [data]="{ type: 'info', titleIcon: 'owicon-info', title: text(), marginZero: true }"
  />`,
  styles: `
    :host {
      display: block;
      margin-bottom: var(--nv-1);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormNoticeComponent {
  /** Translated. */
  readonly text = input.required<string>();
}
