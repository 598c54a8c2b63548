import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { PageBars } from '#core/events/page-bars';
import type { BreadCrumb } from '#core/models/bread-crumb';
import { nextPageChange } from '#core/navigation/next-page-change';

/** The pages through which the user came here; a tap leads back to one. Every open page is one step of the history. */
@Component({
  selector: 'app-nv-breadcrumb',
  template: `
    @if (shown().length > 1) {
      <ol>
        @for (item of shown(); track item.crumb.id) {
          <li>
            @if (!$first) {
              <i class="owicon-arrow-right" aria-hidden="true"></i>
            }
            @if (item.current) {
              <span aria-current="page">{{ item.crumb.name }}</span>
            } @else {
              <button type="button" (click)="onBreadCrumbClick(item.crumb, item.index)">
                {{ item.crumb.name }}
              </button>
            }
          </li>
        }
      </ol>
    }
  `,
  styleUrl: './breadcrumb.component.scss',
  host: { role: 'navigation' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvBreadcrumbComponent {
  private readonly history = inject(Location);
  private readonly router = inject(Router);
  private readonly bars = inject(PageBars);

  protected readonly shown = computed(() =>
    this.bars
      .breadCrumbs()
      .map((crumb, index) => ({ crumb, index, current: this.isCurrent(index) }))
      .filter(({ crumb }) => !crumb.hide),
  );

  /** Returns to a page and forgets those after it, pages without a title included. */
  async onBreadCrumbClick(_crumb: BreadCrumb, index: number): Promise<void> {
    if (this.isCurrent(index)) return;
    const arrived = nextPageChange(this.router);
    this.history.historyGo(index + 1 - this.bars.breadCrumbs().length);
    const restore = this.bars.cutBreadCrumbs(index + 1);
    if (!(await arrived)) restore();
  }

  private isCurrent(index: number): boolean {
    const last = this.bars.breadCrumbs().length - 1;
    return index === this.bars.lastBreadCrumbVisibleIndex() || index === last;
  }
}
