import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { SalesGroupId } from '#domain/dashboard/dashboard-query';
import { NvToggleComponent, type ToggleItem } from '#shared/ui/toggle/toggle.component';

/** The switch between sales value and volume, in a bar that stays at the top while its parent scrolls by. */
@Component({
  selector: 'app-sales-toggle',
  imports: [NvToggleComponent],
  template: `
    <app-nv-toggle
      [selectedValue]="groupId()"
      [greyScale]="disabled() ? 0 : 1"
      (changed)="choose($event)"
    />
  `,
  styles: `
    :host {
      position: sticky;
      z-index: 4;
      top: calc(-1 * var(--padding-top, 0px)); // past the padding of <ion-content>
      display: grid;
      padding: var(--nv-2) var(--nv-side);
      background: var(--nv-ground);

      @media (min-width: 959px) {
        justify-items: start;
      }
    }
  `,
  host: { class: 'nv-bleed' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SalesToggleComponent {
  /** The measure in force. */
  readonly groupId = input.required<SalesGroupId>();
  /** Greyed, as when nothing was sold. */
  readonly disabled = input(false);
  readonly changed = output<SalesGroupId>();

  protected choose({ value }: ToggleItem): void {
    this.changed.emit(value as SalesGroupId);
  }
}
