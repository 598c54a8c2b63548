import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { NotificationService } from '#core/feedback/notification.service';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { addBreadcrumb, drawsOwnBreadcrumbs } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { NvBreadcrumbComponent } from '#shared/ui/breadcrumb/breadcrumb.component';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { scrollsOf } from '#shared/util/scroll-stream';
import { ContactFooterComponent } from './contact-footer.component';
import { DetailLoader } from './detail-loader';
import { FeatureFileComponent } from './files/feature-file.component';
import { LocationComponent } from './location/location.component';
import { MediaCarouselComponent } from './media/media-carousel.component';
import { AgentDetailsComponent } from './overview/agent-details.component';
import { DevelopmentOverviewComponent } from './overview/development-overview.component';
import { ProjectFactsComponent } from './overview/project-facts.component';
import { ProjectDetailState } from './project-detail-state';
import { QuickLinksComponent } from './quick-links/quick-links.component';
import { ShareMenu } from './share-menu';
import { SitePlanComponent } from './site-plan/site-plan.component';
import { UnitSummaryComponent } from './unit-summary/unit-summary.component';

/** How many pixels a phone scrolls before the project's name appears as a title. */
const TITLE_FROM = 150;

/** Everything about one project, with links to its units, plans, files and people. */
@Component({
  selector: 'app-project-detail',
  imports: [
    PAGE_FRAME,
    AgentDetailsComponent,
    ContactFooterComponent,
    DevelopmentOverviewComponent,
    FeatureFileComponent,
    IonFooter,
    LoadFailureComponent,
    LocationComponent,
    MediaCarouselComponent,
    NvBreadcrumbComponent,
    NvEllipsisMenuComponent,
    NvScrollStyleDirective,
    ProjectFactsComponent,
    QuickLinksComponent,
    ScrollTopComponent,
    SitePlanComponent,
    UnitSummaryComponent,
  ],
  providers: [ProjectDetailState, ShareMenu],
  templateUrl: './project-detail.page.html',
  styleUrl: './project-detail.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProjectDetailPage {
  private readonly globals = inject(GlobalService);
  private readonly loader = inject(DetailLoader);
  private readonly notifications = inject(NotificationService);
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);
  private readonly page = inject(DestroyRef);
  private readonly content = viewChild.required(IonContent);
  protected readonly detail = inject(ProjectDetailState);
  protected readonly share = inject(ShareMenu);

  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly selectedProject = this.detail.selectedProject;
  protected readonly isProspect = inject(Rights).isProspect;
  /** A prospect who opened the page without the app's menu has no other page to go back to. */
  protected readonly showBackButton = !(this.isProspect() && this.globals.hideBurgerMenu);
  protected readonly showHeader = signal(this.isDesktop());
  protected readonly project = load(() => this.loadPropertyDetail(), {
    onLoaded: (project) => this.take(project),
  });
  /** Loads the media again after a failure. */
  protected readonly media = load(() => this.loader.loadMedia(this.selectedProject()!), {
    loader: true,
    onLoaded: (media) => this.detail.change(media),
    onError: () => this.tell('lbl_ErrorLoadMedia'),
  });
  /** The project has loaded, or there is none. */
  protected readonly loaded = computed(() => this.project.hasValue() && !this.project.isLoading());

  protected readonly hideFileSection = computed(() => {
    const menu = this.detail.menuSetting();
    return !!menu && (!!menu.HideFl || !this.selectedProject()?.FeatureFile);
  });

  constructor() {
    addBreadcrumb('lbl_ProjectDetails', () => this.selectedProject()?.Name);
    drawsOwnBreadcrumbs();
    afterNextRender(() => this.followScrolling());
    void this.project.run();
  }

  /** Shows or hides the title on a phone. */
  scrollEvent(scrollTop: number): void {
    if (!this.isDesktop()) this.showHeader.set(scrollTop > TITLE_FROM);
  }

  private followScrolling(): void {
    scrollsOf(this.content())
      .pipe(takeUntilDestroyed(this.page))
      .subscribe(({ scrollTop }) => this.scrollEvent(scrollTop));
  }

  private loadPropertyDetail(): Promise<ProjectRecord | null> {
    const { propertyId, isForeign } = this.detail;
    return this.loader.load(propertyId, isForeign).catch(() => null);
  }

  private take(project: ProjectRecord | null): void {
    if (project) this.show(project);
    else this.tell('lbl_ErrorLoadProperty');
    this.detail.report('VIEW');
  }

  private show(project: ProjectRecord): void {
    this.detail.show(project);
    if (!project.IsMediaLoaded) this.tell('lbl_ErrorLoadMedia');
    // For the pages that the user may open next.
    void this.projects.loadUnitFilterSettings();
  }

  private tell(key: string): void {
    void this.notifications.showError(this.translation.translate(key));
  }
}
