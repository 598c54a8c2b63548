import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { randomIntFromInterval } from './tower-demo-settings';

const COLOURS = ['#b61d22', '#ff661f', '#0fb9bf', '#7474c1', '#fcb40a', '#07a35d', '#999999'];

/** A tower of cells in random colours. Sizes are pixels. */
@Component({
  selector: 'app-nv-tower',
  template: `
    @for (cell of cells(); track $index) {
      <span [style.border-color]="cell.color">{{ cell.text }}</span>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-auto-rows: minmax(0, 1fr);
      grid-template-columns: repeat(var(--columns), minmax(0, 1fr));
      color: var(--nv-ink);
    }

    span {
      display: grid;
      place-content: center;
      overflow: hidden;
      margin: 2px 2px 0 0;
      border: solid;
      border-width: 1px 1px 1px 5px;
      white-space: nowrap;
    }
  `,
  host: {
    '[style.width.px]': 'gridWidth()',
    '[style.height.px]': 'gridHeight()',
    '[style.font-size.px]': 'fontSize()',
    '[style.--columns]': 'colCount()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvTowerComponent {
  readonly rowCount = input(50);
  readonly colCount = input(50);
  readonly gridWidth = input.required<number>();
  readonly gridHeight = input.required<number>();

  protected readonly cells = computed(() => {
    const columns = this.colCount();
    return Array.from({ length: this.rowCount() * columns }, (_, index) => ({
      text: `${Math.floor(index / columns) + 1} - ${(index % columns) + 1}`,
      color: COLOURS[randomIntFromInterval(0, COLOURS.length - 1)],
    }));
  });
  protected readonly fontSize = computed(() =>
    Math.min(this.gridWidth() / this.colCount() / 5, this.gridHeight() / this.rowCount() / 1.5),
  );
}
