import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { BookingAction } from '#core/constants/booking-codes';
import type { ActionButtons } from '../form/action-buttons';

/** The bar of the form's two buttons, the lesser one first. */
@Component({
  selector: 'app-action-buttons',
  template: `
    @if (buttons().secondary; as button) {
      <button
        type="button"
        class="nv-button nv-button--outline"
        (click)="pressed.emit(button.Type)"
      >
        {{ button.Label }}
      </button>
    }
    @if (buttons().primary; as button) {
      <button type="button" class="nv-button" (click)="pressed.emit(button.Type)">
        {{ button.Label }}
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
    }

    @media (min-width: 959px) {
      :host {
        justify-content: flex-end;
        margin-top: 1px;
        padding-block: var(--nv-4) var(--nv-5);
      }

      .nv-button {
        flex: none;
        min-height: 36px;
        font-size: 0.875rem;
      }
    }
  `,
  host: { class: 'nv-foot', '[hidden]': '!buttons().primary && !buttons().secondary' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActionButtonsComponent {
  readonly buttons = input.required<ActionButtons>();
  readonly pressed = output<BookingAction>();
}
