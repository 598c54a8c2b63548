import { computed, DestroyRef, inject, Injectable } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import {
  MyProjectAnalyticsEvent,
  ProjectAnalyticsEvent,
} from '#core/constants/analytics/analytics-events';
import { NavigationSource } from '#core/constants/route-paths';
import { leadingGuid } from '#core/functions/ids';
import {
  filesLink,
  marketProjectLink,
  projectInfoLink,
  projectLink,
} from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { pageProject } from '#domain/projects/selection/page-project';
import { planHubLink } from '#domain/units/unit-links';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';

type ActionName<Key> = Key extends `PROJECT_${infer Action}` ? Action : never;
/** What a user does on a project's page, as analytics calls it. */
export type ProjectAction = ActionName<keyof typeof ProjectAnalyticsEvent>;

/** The project of a page, and how the user came to it. Each page has its own. */
@Injectable()
export class ProjectDetailState {
  private readonly projects = inject(ProjectService);
  private readonly router = inject(Router);
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly navigator = pageNavigator();
  private readonly opening = pageState(
    this.route.data['isMarketplace'] ? marketProjectLink : projectLink,
  )();
  private readonly own = pageProject();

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
  report(action: ProjectAction, isFeatured = this.isFeatured()): void {
    this.projects.createGA(
      this.projectViewSource,
      this.isMarketplaceProject
        ? ProjectAnalyticsEvent[`PROJECT_${action}`]
        : MyProjectAnalyticsEvent[`MY_PROJECT_${action}`],
      this.router.url,
      isFeatured ? 'Featured' : 'Non-Featured',
    );
  }

  /** Opens the plans of the project. */
  openPlans(): void {
    this.report('SITESTACKPLAN');
    void this.navigator.open(planHubLink);
  }

  openFiles(): void {
    this.report('VIEWALLFILES');
    void this.navigator.open(filesLink);
  }

  /** Opens all the details of the project. */
  openInformation(): void {
    void this.navigator.open(projectInfoLink);
  }

  /** An own project in the marketplace is reported as where the user found it. */
  private featuredByRecord(): boolean | undefined {
    const project = this.selectedProject();
    if (this.isForeign) return project && !!project.IsFeatured;
    return this.isMarketplaceProject
      ? undefined
      : project?.SettingJsonObj?.[0]?.HomescreenIsFeatured;
  }
}
