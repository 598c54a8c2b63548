import { afterNextRender, ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { leadListLink } from '#core/navigation/links';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { UnassignedLeadsEntry } from '#domain/dashboard/lead-figures';
import { pageNavigator } from '#shared/page/page-navigator';
import { FigureRowComponent } from '../figure-row/figure-row.component';
import { ViewAllComponent } from '../view-all/view-all.component';

/** Lists how many leads of each project have no agent. A row opens those leads. */
@Component({
  selector: 'app-nv-unassigned-leads',
  imports: [FigureRowComponent, TranslatePipe, ViewAllComponent],
  template: `
    <p class="nv-small nv-quiet">{{ 'txt_AssignLead' | translate }}</p>
    @for (entry of data(); track entry.PropId) {
      <app-figure-row
        class="one-line"
        icon="owicon-warning"
        [label]="entry.PropName"
        [figure]="entry.Count"
        (opened)="gotoLeadsListing(entry)"
      />
    }
    @if ((totalCount() ?? 0) > 3) {
      <app-view-all (click)="viewAll.emit()">{{
        'txt_ViewAllUnassignedLeads' | translate
      }}</app-view-all>
    }
  `,
  styleUrl: './unassigned-leads.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvUnassignedLeadsComponent {
  private readonly navigator = pageNavigator();

  readonly data = input<readonly UnassignedLeadsEntry[] | null>();
  /** From four on, a narrow screen gets a link to all of them. */
  readonly totalCount = input<number>();
  readonly viewAll = output();
  readonly viewInitialized = output();

  constructor() {
    afterNextRender(() => this.viewInitialized.emit());
  }

  protected gotoLeadsListing({ PropId }: UnassignedLeadsEntry): void {
    void this.navigator.open(leadListLink, { property: [PropId], unassigned: true });
  }
}
