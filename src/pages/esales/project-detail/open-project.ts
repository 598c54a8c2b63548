import { computed, DestroyRef, inject, Injectable } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import {
  MyProjectAnalyticsEvent,
  ProjectAnalyticsEvent,
} from '../../../core/constants/analytics/analytics-events';
import { NavigationSource } from '../../../core/constants/route-paths';
import { leadingGuid } from '../../../core/functions/ids';
import type { Id } from '../../../core/models/id';
import { ProjectService } from '../../../domain/projects/project.service';
import type { ProjectRecord } from '../../../domain/projects/records/project-record';
import { ownProject } from '../../../domain/projects/selection/own-project';

/** What the screens that open a project hand over. */
interface Opening {
  /** The own project that a marketplace project stands for. */
  trackPropertyId?: Id;
  isMarketPlaceFeatured?: boolean;
  source?: string;
}

type DeedOf<Key> = Key extends `PROJECT_${infer Deed}` ? Deed : never;
/** What a user does on a project's page, as analytics calls it. */
export type Deed = DeedOf<keyof typeof ProjectAnalyticsEvent>;

/** The project of a page, and how the user came to it. Each page has its own. */
@Injectable()
export class OpenProject {
  private readonly projects = inject(ProjectService);
  private readonly router = inject(Router);
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly opening = this.router.currentNavigation()?.extras.state as Opening | undefined;
  private readonly own = ownProject();

  readonly propertyId = leadingGuid(this.route.paramMap.get('id') ?? '');
  readonly isMarketplaceProject = !!this.route.data['isMarketplace'];
  /** Another developer's project, of which the organisation has no record. */
  readonly isForeign = this.isMarketplaceProject && !this.opening?.trackPropertyId;
  /** Empty when the opening screen said nothing. */
  readonly projectViewSource = this.opening
    ? this.opening.source || NavigationSource.DIRECT
    : NavigationSource.EMPTY;

  /** Absent until it has been loaded. */
  readonly selectedProject = this.own.record;
  /** Which sections are hidden. */
  readonly menuSetting = computed(() => this.selectedProject()?.SettingJsonObj?.[0]?.MenuSettings);
  private readonly isFeatured = computed(
    () => !!(this.featuredByRecord() ?? this.opening?.isMarketPlaceFeatured),
  );

  constructor() {
    inject(DestroyRef).onDestroy(() => this.own.release());
  }

  /** Shows a project on the page and makes it the one that the user works on. */
  show(project: ProjectRecord): void {
    this.own.select(project);
  }

  /** Lays new fields over the project. */
  change(changes: Partial<ProjectRecord>): void {
    this.own.change(changes);
  }

  /** Reports what the user did. */
  report(deed: Deed, isFeatured = this.isFeatured()): void {
    this.projects.createGA(
      this.projectViewSource,
      this.isMarketplaceProject
        ? ProjectAnalyticsEvent[`PROJECT_${deed}`]
        : MyProjectAnalyticsEvent[`MY_PROJECT_${deed}`],
      this.router.url,
      isFeatured ? 'Featured' : 'Non-Featured',
    );
  }

  /** Opens a page about the whole project. */
  routeTo(route: 'site-stack-plan' | 'files' | 'project-info-detail'): void {
    if (route === 'site-stack-plan') this.report('SITESTACKPLAN');
    if (route === 'files') this.report('VIEWALLFILES');
    void this.router.navigate([route], { state: { ...this.selectedProject() } });
  }

  /** An own project in the marketplace counts as it did where the user found it. */
  private featuredByRecord(): boolean | undefined {
    const project = this.selectedProject();
    if (this.isForeign) return project && !!project.IsFeatured;
    return this.isMarketplaceProject
      ? undefined
      : project?.SettingJsonObj?.[0]?.HomescreenIsFeatured;
  }
}
