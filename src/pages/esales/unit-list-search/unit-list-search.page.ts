import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { merge } from 'rxjs';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectService } from '#domain/projects/project.service';
import { pageProject } from '#domain/projects/selection/page-project';
import { UnitCardsComponent } from '#domain/units/unit-card/unit-cards.component';
import { DEFAULT_UNIT_SORT, listedUnits } from '#domain/units/unit-groups';
import { unitSearchLink } from '#domain/units/unit-links';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { UnitService } from '#domain/units/unit.service';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { opensSeparately } from '#shared/page/page-state';
import { ResultCountComponent } from '#shared/page/result-count.component';
import { SearchHeaderComponent, SHORTEST_SEARCH } from '#shared/page/search-header.component';
import { reloadOnChange } from '#shared/page/while-shown';

/** The most matches that are shown. */
const PAGE_SIZE = 10;

/** Finds units of the selected project by name. */
@Component({
  selector: 'app-unit-list-search',
  imports: [
    PAGE_FRAME,
    LoadFailureComponent,
    ResultCountComponent,
    SearchHeaderComponent,
    UnitCardsComponent,
  ],
  templateUrl: './unit-list-search.page.html',
  styles: 'ion-content { --padding-bottom: var(--nv-7); }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitListSearchPage {
  private readonly projects = inject(ProjectService);
  private readonly unitService = inject(UnitService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly project = pageProject(this.projects.selectedProject);
  /** What is searched for; empty while the text is too short. */
  private unitName = '';

  protected readonly perRelease = this.projects.getSetReleasePermission();
  protected readonly found = load(() => this.getUnitList(), {
    onError: () => this.alerts.showError(this.translation.translate('lbl_ErrorLoadUnits')),
  });
  protected readonly units = computed(
    () => this.found.value()?.groups.flatMap(({ Units }) => Units ?? []) ?? [],
  );

  constructor() {
    addBreadcrumb();
    opensSeparately(unitSearchLink);
    void inject(UnitStatuses).load();
    const events = inject(CommunicationService);
    reloadOnChange(merge(events.onAvailabilityChanged(), events.onInterestChanged()), () =>
      this.search(),
    );
  }

  protected filterUnitList(text: string): void {
    this.unitName = text.length < SHORTEST_SEARCH ? '' : text;
    this.search();
  }

  private search(): void {
    if (this.unitName) void this.found.run();
    else this.found.reset();
  }

  private async getUnitList() {
    const { Id, isMarketplace } = this.project.record()!;
    const reply = await this.unitService.getUnitList({
      Filter: { PageSize: PAGE_SIZE, PageIndex: 0, UnitName: this.unitName },
      ProjectId: Id,
      Sort: DEFAULT_UNIT_SORT,
      IsMarketplace: isMarketplace,
    });
    return listedUnits(reply);
  }
}
