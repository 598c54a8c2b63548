import { computed, inject, Injectable, signal } from '@angular/core';
import { DashboardPeriod } from '#core/constants/dashboard-codes';
import { FilterCategory } from '#core/constants/lead-codes';
import { UserRole } from '#core/constants/user-codes';
import { sameId } from '#core/functions/ids';
import type { FilterProject } from '#core/models/filter-lists';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';
import { LeadFilter } from '#domain/dashboard-ui/lead-filter';
import type { DashboardFilter, PeriodOption } from '#domain/dashboard/dashboard-query';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { hasTrend } from '#domain/dashboard/figures/periods';
import { UserRoleFinder } from '#domain/session/user-role';

/** How many rows a list shows on a narrow screen. */
export const WIDGET_PAGE_SIZE = 3;

/** The scope of the figures on all tabs: role, filter, project and period. */
@Injectable()
export class HomeScope {
  private readonly dashboard = inject(DashboardService);
  private readonly globals = inject(GlobalService);
  private readonly roles = inject(UserRoleFinder);
  private readonly viewport = inject(Viewport);
  private readonly periods = signal<readonly PeriodOption[]>([]);
  private readonly isRead = signal(false);
  private reading?: Promise<void>;

  readonly filter = new LeadFilter([FilterCategory.PROJECT, FilterCategory.SALES_REP]);
  readonly showSales = this.globals.isViewTransactionApplicable();
  readonly showCRM = this.globals.isCRMApplicable() && this.globals.viewLeads();
  /** The role in which all figures are asked for: a manager who filters to one agent sees that agent's dashboard. */
  readonly role = computed(
    () => this.filter.filterData().getShownRole() ?? this.globals.User?.Role,
  );
  readonly isManager = computed(() => this.role() === UserRole.MANAGER);

  /** A moment of the present day. */
  readonly today = signal(new Date());

  /**
   * The projects that the pagers step through. Each applied filter gives a new list, which resets them to its start.
   */
  readonly projectPagerData = computed(() => {
    const { projects = [], selectedFilter } = this.filter.filterData();
    const chosen = selectedFilter.Property ?? [];
    return projects.filter(({ Id }) => !chosen.length || chosen.some((id) => sameId(id, Id)));
  });
  /** No reply has contained any project. */
  readonly lacksProjects = computed(() => this.isRead() && this.filter.lacksProjects());
  /** Without any project the pagers and their widgets are left out. */
  readonly showProjects = computed(
    () => !this.isRead() || this.lacksProjects() || this.projectPagerData().length > 0,
  );
  readonly pagerSelectedProject = signal<FilterProject | undefined>(undefined);

  readonly periodData = this.periods.asReadonly();
  /** One for all tabs. */
  readonly selectedPeriod = signal<PeriodOption | undefined>(undefined);
  readonly showTrend = computed(() => hasTrend(this.selectedPeriod()));

  /** Reads the filter's choices and the periods. */
  read(): void {
    // Works out the role if the agents couldn't be loaded at the start.
    if (!this.globals.User?.Role) void this.roles.find();
    const reads = [this.filter.read(), this.readPeriods()];
    this.reading = Promise.allSettled(reads).then(() => this.isRead.set(true));
  }

  /** Runs loaders as soon as all of that is known; never, if `read` wasn't called. */
  whenRead(loaders: () => void): void {
    if (this.isRead()) loaders();
    else void this.reading?.then(loaders);
  }

  /** The chosen filter with a widget's own fields. */
  filterWith(fields: DashboardFilter): DashboardFilter {
    return { ...this.filter.selected(), ...fields };
  }

  /** The pager's project, instead of the filter's. */
  project(): DashboardFilter {
    const project = this.pagerSelectedProject();
    return { Property: project ? [project.Id] : [] };
  }

  period(): DashboardFilter {
    return { Period: this.selectedPeriod()?.Value };
  }

  /** How many rows a list shows now, given how many it does on a wide screen. */
  rows(wide: number): number {
    return this.viewport.isDesktop() ? wide : WIDGET_PAGE_SIZE;
  }

  private async readPeriods(): Promise<void> {
    const periods = await this.dashboard.getPeriodRange();
    const week = periods.find(({ Value }) => sameId(Value, DashboardPeriod.SEVEN_DAYS));
    this.periods.set(periods);
    this.selectedPeriod.set(week ?? periods.at(0));
  }
}
