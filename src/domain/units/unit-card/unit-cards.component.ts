import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { UnitRecord } from '../records/unit-record';
import { UnitListingComponent } from './unit-listing.component';

/** Cards in a block: a number that fills all rows in up to six columns. */
const BLOCK = 60;

/** Unit cards in as many columns as fit. They are grouped in blocks, so that the browser can skip many at once. */
@Component({
  selector: 'app-unit-cards',
  imports: [UnitListingComponent],
  template: `
    @for (block of blocks(); track $index) {
      <div class="nv-list-item" [style.--cards]="block.length">
        @for (unit of block; track unit.Id) {
          <app-unit-listing [data]="unit" [perRelease]="perRelease()" />
        }
      </div>
    }
  `,
  styles: `
    :host,
    div {
      display: grid;
      gap: var(--nv-3);
    }

    div {
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 19rem), 1fr));
      contain-intrinsic-block-size: auto calc(var(--cards) * 146px);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitCardsComponent {
  readonly units = input.required<readonly UnitRecord[]>();
  /** The user may release units and take them back. */
  readonly perRelease = input(false);

  protected readonly blocks = computed(() => {
    const units = this.units();
    const length = Math.ceil(units.length / BLOCK);
    return Array.from({ length }, (_, index) => units.slice(index * BLOCK, (index + 1) * BLOCK));
  });
}
