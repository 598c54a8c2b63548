import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { debounceTime, filter } from 'rxjs';
import {
  MyProjectAnalyticsEvent,
  ProjectAnalyticsEvent,
} from '../../../core/constants/analytics/analytics-events';
import { NavigationSource, RoutePaths } from '../../../core/constants/route-paths';
import { TranslationService } from '../../../core/translation/translation.service';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { CardPager } from '../../../domain/projects/card-pager';
import { ProjectCardsComponent } from '../../../domain/projects/listing-card/project-cards.component';
import { MoreCardsComponent } from '../../../domain/projects/more-cards.component';
import { ProjectService } from '../../../domain/projects/project.service';
import type { ProjectRecord } from '../../../domain/projects/records/project-record';
import { inTrail } from '../../../shared/services/page/trail';
import { NvBackButtonComponent } from '../../../shared/ui/back-button/back-button.component';

/** A shorter text finds nothing. */
const SHORTEST_SEARCH = 3;
/** Milliseconds without a keystroke after which a search is reported. */
const TYPING_PAUSE = 500;

/** What the list that opens the search hands over. */
interface SearchState {
  /** Names what is searched. */
  title?: string;
  isMarketplace?: boolean;
}

/** Finds projects by name, among the organisation's own or in the marketplace. */
@Component({
  selector: 'app-project-search',
  imports: [
    IonContent,
    IonHeader,
    IonSearchbar,
    IonToolbar,
    MoreCardsComponent,
    NvBackButtonComponent,
    ProjectCardsComponent,
    TranslatePipe,
  ],
  templateUrl: './project-search.page.html',
  styleUrl: './project-search.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProjectSearchPage {
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly input = viewChild.required(IonSearchbar);

  private readonly extras = this.router.currentNavigation()?.extras.state as
    SearchState | undefined;
  private readonly allProjectListOriginal = signal<readonly ProjectRecord[]>([]);

  protected readonly searchText = signal('');
  protected readonly lblSearchName = computed(() =>
    [this.translation.translate('lbl_Search'), this.extras?.title].filter(Boolean).join(' '),
  );
  protected readonly allProjectList = computed(() => {
    const text = this.searchText().toLowerCase();
    if (text.length < SHORTEST_SEARCH) return [];
    return this.allProjectListOriginal().filter(({ Name }) => Name?.toLowerCase().includes(text));
  });
  protected readonly pager = new CardPager(this.allProjectList);

  constructor() {
    inTrail();
    void this.loadProjects();
    toObservable(this.searchText)
      .pipe(
        debounceTime(TYPING_PAUSE),
        filter((text) => text.length >= SHORTEST_SEARCH),
        takeUntilDestroyed(),
      )
      .subscribe((text) => this.report(text));
  }

  /** Ready to type, unless the user comes back to what was found. */
  protected ionViewDidEnter(): void {
    if (!this.searchText()) void this.input().setFocus();
  }

  protected onClickProjectCard({ Id, TrackPropertyId, IsFeatured }: ProjectRecord): void {
    const source = NavigationSource.SEARCH;
    if (this.extras?.isMarketplace)
      void this.navigation.navigateForward([RoutePaths.MARKET_PROJECT_DETAIL, Id], {
        state: { trackPropertyId: TrackPropertyId, source, isMarketPlaceFeatured: IsFeatured },
      });
    else
      void this.navigation.navigateForward([RoutePaths.PROJECT_DETAIL, Id], { state: { source } });
  }

  /** Without a list nothing is found. */
  private async loadProjects(): Promise<void> {
    const projects = this.extras?.isMarketplace
      ? this.projects.getMarketplaceProjectsWithoutGrouping()
      : await this.projects.getAllProjects().catch(() => null);
    this.allProjectListOriginal.set(projects ?? []);
  }

  private report(text: string): void {
    const event = this.extras?.isMarketplace
      ? ProjectAnalyticsEvent.PROJECT_SEARCH
      : MyProjectAnalyticsEvent.MY_PROJECT_SEARCH;
    this.projects.createGA(NavigationSource.EMPTY, event, this.router.url, text);
  }
}
