import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import type { MenuOption } from '#core/models/menu-option';
import { PageNavigator } from '#core/navigation/page-navigator';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { ProjectService } from '#domain/projects/project.service';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import type { UnitRecord } from '../records/unit-record';
import { unitDetailsLink } from '../unit-links';
import { UnitRelease } from '../unit-release';
import { withStatus } from '../unit-state';
import { UnitTagsComponent } from '../unit-tags.component';
import { cardTexts, holdEnd } from './card-texts';

/** A unit of the selected project as a card that opens its page. */
@Component({
  selector: 'app-unit-listing',
  imports: [NvEllipsisMenuComponent, TranslatePipe, UnitTagsComponent],
  templateUrl: './unit-listing.component.html',
  styleUrl: './unit-listing.component.scss',
  host: { class: 'nv-card nv-list-item' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitListingComponent {
  readonly data = input.required<UnitRecord>();
  /** The user may release units and take them back. */
  readonly perRelease = input(false);

  private readonly projects = inject(ProjectService);
  private readonly release = inject(UnitRelease);
  private readonly navigator = inject(PageNavigator);
  private readonly rights = inject(Rights);
  private readonly organisation = inject(OrganisationTexts);

  /** The record, with the status that the card's menu has set since. */
  protected readonly unit = linkedSignal(this.data);
  protected readonly texts = computed(() => cardTexts(this.data()));
  /** How many others want the unit, which prospects may not see. */
  protected readonly interestCount = computed(() => {
    if (this.rights.isProspect()) return 0;
    const { UnitPriority, Interests } = this.data();
    return (this.projects.unitPriorityEnabled ? UnitPriority : Interests) ?? 0;
  });
  protected readonly ellipsisItems = computed(() =>
    this.perRelease() ? this.release.menuOf(this.unit()) : [],
  );
  protected readonly hold = computed(() => {
    const minutes = this.data().HoldReleaseDuration ?? 0;
    return minutes > 0 ? holdEnd(minutes, this.organisation.datePattern) : undefined;
  });

  protected openDetail(): void {
    const id = this.projects.selectedProject?.Id;
    if (id) void this.navigator.open(unitDetailsLink.at({ id, unitid: this.data().Id }));
  }

  protected onCardMenuChanged({ value }: MenuOption): void {
    void this.release.run(value, this.unit(), (status) =>
      this.unit.update((unit) => withStatus(unit, status)),
    );
  }
}
