import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import {
  type LeadCardAction,
  LeadListItemComponent,
} from '#domain/leads/lead-card/lead-list-item.component';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { LeadFilters } from '../lead-filters';
import { ListedLeads } from '../listed-leads';
import type { SelectedLeads } from '../selected-leads';
import { noLeads, noMatches } from './empty-list';

/** The list view: the groups with their cards, or why there are none. */
@Component({
  selector: 'app-lead-groups',
  imports: [LeadListItemComponent, MoreCardsComponent, NvZeroStateComponent],
  templateUrl: './lead-groups.component.html',
  styleUrl: './lead-groups.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadGroupsComponent {
  readonly selection = input.required<SelectedLeads>();
  /** A card's star or menu was used. */
  readonly updateAction = output<LeadCardAction>();
  /** The buttons of the two zero states. */
  readonly createLead = output();
  readonly clearFilters = output();

  private readonly translation = inject(TranslationService);

  protected readonly rights = inject(Rights);
  protected readonly list = inject(ListedLeads);
  protected readonly filters = inject(LeadFilters);
  protected readonly skeletons = [1, 2, 3, 4, 5, 6];
  protected readonly showsSkeletons = computed(
    () => !this.list.isLoaded() && !this.list.pages.failed(),
  );
  protected readonly isFiltered = computed(
    () => this.filters.filterApplied() > 0 || !!this.filters.filterData()?.allSelected.length,
  );
  /** Which of them it is depends on the filter's model. */
  protected readonly zeroState = computed(() => {
    if (!this.list.isEmpty() || !this.filters.filterData()) return undefined;
    const { translate } = this.translation;
    return this.isFiltered()
      ? noMatches(translate)
      : noLeads(translate, this.rights.mayCreateLeads());
  });
}
