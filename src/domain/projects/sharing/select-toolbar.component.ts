import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { PAGE_FRAME } from '#shared/page/page-frame';
import type { SelectMode } from './select-mode';

/** The title bar of a list with a select mode: Back and the title, or a cross and how many are marked. */
@Component({
  selector: 'app-select-toolbar',
  imports: [PAGE_FRAME],
  template: `
    @if (mode().isOn()) {
      <app-close-button (click)="mode().end()" />
      <ion-title aria-live="polite">
        {{ mode().marked().length }} {{ 'txt_Selected' | translate }}
      </ion-title>
    } @else {
      <app-nv-back-button />
      <ion-title>{{ heading() }}</ion-title>
    }
    <ng-content />
    @if (hasMenu()) {
      <button
        type="button"
        class="nv-tap owicon-more-v"
        [attr.aria-label]="'More' | translate"
        (click)="menuClicked.emit($event)"
      ></button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
    }

    ion-title {
      min-width: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectToolbarComponent<T> {
  readonly mode = input.required<SelectMode<T>>();
  readonly heading = input.required<string>();
  /** Shows three dots at the end. */
  readonly hasMenu = input(false);
  readonly menuClicked = output<Event>();
}
