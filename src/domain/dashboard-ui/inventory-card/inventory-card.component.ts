import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { InventoryChart, InventoryStatusItem } from '#domain/dashboard/sales-figures';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';

/** Shows how the units of a project, block or unit type are spread over the statuses. */
@Component({
  selector: 'app-nv-inventory-card',
  imports: [NvZeroStateComponent, TranslatePipe],
  templateUrl: './inventory-card.component.html',
  styleUrl: './inventory-card.component.scss',
  host: { '[class.opens]': 'finalData().length', '(click)': 'onCardClick()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvInventoryCardComponent {
  readonly data = input<readonly InventoryStatusItem[] | null>();
  readonly extras = input<InventoryChart['InventoryStatusExtraData'] | null>();
  /** A card with units was tapped. */
  readonly itemClick = output();

  private readonly bar = viewChild<ElementRef<HTMLElement>>('bar');

  protected readonly finalData = computed(
    () => this.data()?.filter(({ UnitCount }) => UnitCount > 0) ?? [],
  );
  /** The status under the pointer, and the pointer's distance from the bar's left end. */
  protected readonly toolTip = signal<{ status: InventoryStatusItem; x: number } | undefined>(
    undefined,
  );
  protected readonly zeroStateData = { title: 'Unit information not available yet' };
  /** The bar in words. */
  protected readonly description = computed(() =>
    this.finalData()
      .map(({ StatusText, UnitPercentage }) => `${StatusText} ${UnitPercentage}`)
      .join(', '),
  );

  protected onCardClick(): void {
    if (this.finalData().length) this.itemClick.emit();
  }

  /** Measures each time, since the card may have moved or been hidden. Over a gap the tooltip stays as it is. */
  protected followPointer({ clientX }: PointerEvent): void {
    const bar = this.bar()?.nativeElement;
    if (!bar) return;
    const index = Array.from(bar.children).findIndex((segment) => {
      const { left, right } = segment.getBoundingClientRect();
      return left <= clientX && clientX <= right;
    });
    const status = this.finalData()[index];
    if (status) this.toolTip.set({ status, x: clientX - bar.getBoundingClientRect().left });
  }
}
