import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { RippleEffectDirective } from '#shared/directives/ripple-effect.directive';

/**
 * A row of a widget: an icon, a label and a count that links to its details. Its content, a help icon, follows the
 * label.
 */
@Component({
  selector: 'app-figure-row',
  imports: [RippleEffectDirective],
  template: `
    <button
      type="button"
      rippleEffect
      [class.grey-scale]="isZero()"
      [disabled]="isZero()"
      (click)="opened.emit()"
    >
      <i class="icon nv-icon-small {{ icon() }}" aria-hidden="true"></i>
      <span class="label">{{ label() }}</span>
      &ngsp;<b>{{ figure() ?? 0 }}</b>
      <i class="arrow owicon-arrow-right nv-icon-small" aria-hidden="true"></i>
    </button>
    <span class="help"><ng-content /></span>
  `,
  styleUrl: './figure-row.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FigureRowComponent {
  /** The icon's classes; it is orange unless one of them gives a colour. */
  readonly icon = input.required<string>();
  readonly label = input.required<string>();
  /** A count, or a text that begins with one. At zero the row is greyed out and can't be tapped. */
  readonly figure = input<number | string | null>();
  readonly opened = output();

  protected readonly isZero = computed(() => /^(0|$)/.test(String(this.figure() ?? '')));
}
