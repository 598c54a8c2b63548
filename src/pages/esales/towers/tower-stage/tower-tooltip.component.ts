import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import type { TappedUnit } from '#domain/units/tower-grid/tower-grid.component';
import { placeTooltip } from '#domain/units/unit-tooltip/tooltip-place';
import { cellTooltip } from '#domain/units/unit-tooltip/unit-tooltip-model';
import { NvUnitTooltipComponent } from '#domain/units/unit-tooltip/unit-tooltip.component';
import { ProjectTowers } from '../project-towers';

/** The card of a tapped unit, at the tapped point. It follows the unit's changes while it is open. */
@Component({
  selector: 'app-tower-tooltip',
  imports: [NvUnitTooltipComponent],
  template: `
    <app-nv-unit-tooltip
      [unitInfo]="unitInfo()"
      (closed)="close()"
      (viewDetail)="viewDetail.emit()"
    />
  `,
  styles: `
    :host {
      position: absolute;
      z-index: 6;
    }
  `,
  host: {
    '(click)': '$event.stopPropagation()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TowerTooltipComponent {
  readonly unit = input.required<TappedUnit>();
  readonly closed = output();
  readonly viewDetail = output();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly towers = inject(ProjectTowers);
  /** The cell that had the keyboard's focus. */
  private opener?: HTMLElement;

  private readonly isBelow = placeTooltip((page) => ({
    x: this.unit().x - page.x,
    y: this.unit().y - page.y,
  }));
  protected readonly unitInfo = computed(() => ({
    ...cellTooltip(this.towers.unit(this.unit().Id) ?? this.unit()),
    arrowTop: this.isBelow(),
  }));

  constructor() {
    afterRenderEffect(() => {
      this.unit();
      this.takeFocus();
    });
  }

  protected close(): void {
    this.opener?.focus({ preventScroll: true });
    this.closed.emit();
  }

  private takeFocus(): void {
    this.opener = document.querySelector<HTMLElement>(':focus-visible') ?? undefined;
    this.host.querySelector<HTMLElement>('.nv-more')?.focus({ preventScroll: true });
  }
}
