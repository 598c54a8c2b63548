import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { FieldRow } from '#domain/bookings/field-rows';

/** A line of a sum: what it is, and its amount. */
export type SumLine = FieldRow;

/** The lines of a sum, and its total under a dark rule. Either may be left out. */
@Component({
  selector: 'app-sum-lines',
  template: `
    @if (lines().length) {
      <dl class="nv-lines">
        @for (line of lines(); track $index) {
          <div>
            <dt>{{ line.label }}</dt>
            <dd>{{ line.value }}</dd>
          </div>
        }
      </dl>
    }
    @if (total(); as total) {
      <p class="total">
        <span>{{ total.label }}</span>
        <b [class.nv-care]="owed()">{{ total.value }}</b>
      </p>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    dd {
      white-space: nowrap;
    }

    .total {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      justify-content: space-between;
      gap: 2px var(--nv-4);
      padding-top: 14px;
      border-top: 1.5px solid var(--nv-ink);
      font-weight: 600;
    }

    b {
      margin-inline-start: auto;
      font: var(--nv-title);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SumLinesComponent {
  readonly lines = input<readonly SumLine[]>([]);
  readonly total = input<SumLine>();
  /** The total is still to be settled, and is orange. */
  readonly owed = input(false);
}
