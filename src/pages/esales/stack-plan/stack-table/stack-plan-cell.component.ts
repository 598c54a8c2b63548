import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { textColourOn } from '#core/functions/colours';
import { Rights } from '#core/state/rights';
import type { UnitField } from '#domain/units/records/unit-record';
import { isAvailable, spokenName, type UnitCellModel } from '#domain/units/unit-cell';

/** A place of the stack table: a unit's status, and in the expanded view what it is and costs. */
@Component({
  selector: 'app-nv-stack-plan-cell',
  templateUrl: './stack-plan-cell.component.html',
  styleUrl: './stack-plan-cell.component.scss',
  host: { '[class.landed]': 'landed()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvStackPlanCellComponent {
  /** Null for a place without a unit. */
  readonly data = input.required<UnitCellModel | null>();
  readonly expandAll = input(true);
  /** The cell takes its share of the table's width. */
  readonly landed = input(false);

  private readonly isProspect = inject(Rights).isProspect;
  /** How many want the unit, which prospects may not see. */
  protected readonly interests = computed(() =>
    this.isProspect() ? 0 : (this.data()?.Interests ?? 0),
  );
  protected readonly isAvailable = isAvailable;
  protected readonly spokenName = spokenName;
  protected readonly textColourOn = textColourOn;

  protected textOf({ Prefix, Value, Suffix }: UnitField): string {
    return `${Prefix ?? ''} ${Value ?? ''}${Suffix ?? ''} `;
  }
}
