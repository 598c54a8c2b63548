import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import {
  MyProjectAnalyticsEvent,
  ProjectAnalyticsEvent,
} from '#core/constants/analytics/analytics-events';
import { NavigationSource } from '#core/constants/route-paths';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectCardsComponent } from '#domain/projects/listing-card/project-cards.component';
import {
  marketOpening,
  marketProjectLink,
  projectLink,
  projectSearchLink,
} from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { CardPager } from '#shared/page/card-pager';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { ResultCountComponent } from '#shared/page/result-count.component';
import { SearchHeaderComponent, SHORTEST_SEARCH } from '#shared/page/search-header.component';

/** Finds projects by name, among the organisation's own or in the marketplace. */
@Component({
  selector: 'app-project-search',
  imports: [
    PAGE_FRAME,
    LoadFailureComponent,
    ResultCountComponent,
    SearchHeaderComponent,
    MoreCardsComponent,
    ProjectCardsComponent,
  ],
  templateUrl: './project-search.page.html',
  styles: 'ion-content { --padding-bottom: var(--nv-7); }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProjectSearchPage {
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();
  private readonly router = inject(Router);

  private readonly extras = pageState(projectSearchLink)();
  protected readonly allProjects = load(() => this.loadProjects());

  protected readonly searchText = signal('');
  protected readonly lblSearchName = computed(() =>
    [this.translation.translate('lbl_Search'), this.extras?.title].filter(Boolean).join(' '),
  );
  protected readonly allProjectList = computed(() => {
    const text = this.searchText().toLowerCase();
    if (text.length < SHORTEST_SEARCH) return [];
    return (this.allProjects.value() ?? []).filter(({ Name }) =>
      Name?.toLowerCase().includes(text),
    );
  });
  protected readonly pager = new CardPager(this.allProjectList);

  constructor() {
    addBreadcrumb();
    void this.allProjects.run();
  }

  protected onClickProjectCard(project: ProjectRecord): void {
    const source = NavigationSource.SEARCH;
    const id = project.Id;
    if (this.extras?.isMarketplace)
      void this.navigator.open(marketProjectLink.at({ id }), marketOpening(project, source));
    else void this.navigator.open(projectLink.at({ id }), { source });
  }

  private async loadProjects(): Promise<readonly ProjectRecord[] | null> {
    if (!this.extras?.isMarketplace) return this.projects.getAllProjects();
    // The marketplace itself may still be loading.
    if (!this.projects.getMarketplaceProjects()?.length) await this.projects.loadMarketplace();
    return this.projects.getMarketplaceProjectsWithoutGrouping();
  }

  protected report(text: string): void {
    if (text.length < SHORTEST_SEARCH) return;
    const event = this.extras?.isMarketplace
      ? ProjectAnalyticsEvent.PROJECT_SEARCH
      : MyProjectAnalyticsEvent.MY_PROJECT_SEARCH;
    this.projects.createGA(NavigationSource.EMPTY, event, this.router.url, text);
  }
}
