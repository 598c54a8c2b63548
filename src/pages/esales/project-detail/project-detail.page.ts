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
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CommunicationService } from '../../../core/events/communication.service';
import { NotificationService } from '../../../core/feedback/notification.service';
import { Viewport } from '../../../core/platform/viewport';
import { GlobalService } from '../../../core/state/global.service';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { TranslationService } from '../../../core/translation/translation.service';
import type { ProjectRecord } from '../../../domain/projects/records/project-record';
import { NvScrollStyleDirective } from '../../../shared/directives/scroll-style.directive';
import { inTrail } from '../../../shared/services/page/trail';
import { whileShown } from '../../../shared/services/page/while-shown';
import { NvBackButtonComponent } from '../../../shared/ui/back-button/back-button.component';
import { NvBreadcrumbComponent } from '../../../shared/ui/breadcrumb/breadcrumb.component';
import { NvEllipsisMenuComponent } from '../../../shared/ui/ellipsis-menu/ellipsis-menu.component';
import { ScrollTopComponent } from '../../../shared/ui/scroll-top/scroll-top.component';
import { NvZeroStateComponent } from '../../../shared/ui/zero-state/zero-state.component';
import { scrollsOf } from '../../../shared/util/scroll-stream';
import { ContactFooterComponent } from './contact-footer.component';
import { DetailLoader } from './detail-loader';
import { FeatureFileComponent } from './files/feature-file.component';
import { LocationComponent } from './location/location.component';
import { MediaCarouselComponent } from './media/media-carousel.component';
import { OpenProject } from './open-project';
import { AgentDetailsComponent } from './overview/agent-details.component';
import { DevelopmentOverviewComponent } from './overview/development-overview.component';
import { ProjectFactsComponent } from './overview/project-facts.component';
import { QuickLinksComponent } from './quick-links/quick-links.component';
import { ShareMenu } from './share-menu';
import { SitePlanComponent } from './site-plan/site-plan.component';
import { UnitSummaryComponent } from './unit-summary/unit-summary.component';

/** So far, in pixels, a phone scrolls before the project's name comes up as a title. */
const TITLE_FROM = 150;

/** All there is to know of one project, and the way to its units, plans, files and people. */
@Component({
  selector: 'app-project-detail',
  imports: [
    AgentDetailsComponent,
    ContactFooterComponent,
    DevelopmentOverviewComponent,
    FeatureFileComponent,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    LocationComponent,
    MediaCarouselComponent,
    NvBackButtonComponent,
    NvBreadcrumbComponent,
    NvEllipsisMenuComponent,
    NvScrollStyleDirective,
    NvZeroStateComponent,
    ProjectFactsComponent,
    QuickLinksComponent,
    ScrollTopComponent,
    SitePlanComponent,
    TranslatePipe,
    UnitSummaryComponent,
  ],
  providers: [OpenProject, ShareMenu],
  templateUrl: './project-detail.page.html',
  styleUrl: './project-detail.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProjectDetailPage {
  private readonly globals = inject(GlobalService);
  private readonly loader = inject(DetailLoader);
  private readonly notifications = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly page = inject(DestroyRef);
  private readonly content = viewChild.required(IonContent);
  private readonly breadCrumbId = inTrail('lbl_ProjectDetails');
  protected readonly open = inject(OpenProject);
  protected readonly share = inject(ShareMenu);

  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly selectedProject = this.open.selectedProject;
  protected readonly isProspect = this.globals.isProspect;
  /** A prospect who came without the app's menu has no other page to go back to. */
  protected readonly showBackButton = !(this.isProspect && this.globals.hideBurgerMenu);
  protected readonly showHeader = signal(this.isDesktop());
  /** The project is there, or there is none. */
  protected readonly loaded = signal(false);

  protected readonly hideFileSection = computed(() => {
    const menu = this.open.menuSetting();
    return !!menu && (!!menu.HideFl || !this.selectedProject()?.FeatureFile);
  });

  constructor() {
    const events = inject(CommunicationService);
    // The page draws the trail itself, where it scrolls away.
    whileShown(() => {
      events.showBreadCrumb(false);
      return () => undefined;
    });
    afterNextRender(() => this.followScrolling());
    void this.loadPropertyDetail();
  }

  /** Brings the title of a phone in, or takes it away. */
  scrollEvent(scrollTop: number): void {
    if (!this.isDesktop()) this.showHeader.set(scrollTop > TITLE_FROM);
  }

  private followScrolling(): void {
    scrollsOf(this.content())
      .pipe(takeUntilDestroyed(this.page))
      .subscribe(({ scrollTop }) => this.scrollEvent(scrollTop));
  }

  private async loadPropertyDetail(): Promise<void> {
    const { propertyId, isForeign } = this.open;
    const project = await this.loader.load(propertyId, isForeign).catch(() => null);
    if (this.page.destroyed) return;
    if (project) this.show(project);
    else this.tell('lbl_ErrorLoadProperty');
    this.loaded.set(true);
    this.open.report('VIEW');
  }

  private show(project: ProjectRecord): void {
    this.open.show(project);
    this.globals.setBreadCrumb(this.breadCrumbId, project.Name ?? '');
    if (!project.IsMediaLoaded) this.tell('lbl_ErrorLoadMedia');
    if (!project.UnitFilterSettings)
      void this.loader.loadUnitFilterSettings(project).then((filters) => this.open.change(filters));
  }

  private tell(key: string): void {
    void this.notifications.showError(this.translation.translate(key));
  }
}
