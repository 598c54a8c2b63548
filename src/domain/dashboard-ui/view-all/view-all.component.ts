import { ChangeDetectionStrategy, Component } from '@angular/core';

/** The link from a widget to the whole list. Its content is the text; listen to `click`. */
@Component({
  selector: 'app-view-all',
  template: `
    <button type="button" class="nv-more">
      <ng-content />
      <i class="owicon-arrow-right" aria-hidden="true"></i>
    </button>
  `,
  styles: `
    :host {
      display: grid;
    }

    button {
      justify-content: center;
      font-size: 0.875rem;
      outline-offset: -2px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ViewAllComponent {}
