import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { FieldRow } from '#domain/bookings/field-rows';

/** Labels with their values under a heading; two to a line on a wide screen. */
@Component({
  selector: 'app-row-group',
  template: `
    @if (heading()) {
      <h3>{{ heading() }}</h3>
    }
    @if (rows().length) {
      <dl>
        @for (row of rows(); track $index) {
          <div>
            <dt>{{ row.label }}</dt>
            <dd>{{ row.value }}</dd>
          </div>
        }
      </dl>
    }
  `,
  styles: `
    :host,
    dl {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--nv-3) var(--nv-6);
    }

    div {
      display: grid;
      grid-template-columns: minmax(0, 2fr) minmax(0, 3fr);
      gap: var(--nv-2);
      font: var(--nv-small);
    }

    dt {
      color: var(--nv-ink-2);
    }

    dd {
      font-weight: 500;
      white-space: pre-line;
    }

    @media (min-width: 959px) {
      dl {
        grid-template-columns: repeat(2, minmax(0, 1fr));
      }

      dd {
        white-space: normal;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RowGroupComponent {
  readonly heading = input('');
  readonly rows = input.required<readonly FieldRow[]>();
}
