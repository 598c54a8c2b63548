import { type DestroyRef, inject, Injectable } from '@angular/core';
import { GaService } from '#core/analytics/ga.service';
import { LoadingService } from '#core/feedback/loading.service';
import type { SortRule } from '#core/functions/comparators';
import { sameId } from '#core/functions/ids';
import { deepCopy } from '#core/functions/lists';
import { answered } from '#core/functions/reply-codes';
import type { FilterItem, SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { FilterSettings, ProjectFilterSettings } from '#core/models/locale-settings';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import type { TabButton } from '#shared/ui/tab-buttons/tab-buttons.component';
import { eventNames } from './analytics/project-events';
import type { KeptList } from './cache/kept-projects';
import { ProjectCache } from './cache/project-cache';
import { type MarketplaceLists, splitFeatured } from './lists/featured-split';
import { listTabs } from './lists/list-tabs';
import { Marketplace } from './lists/marketplace';
import { ProjectListSource } from './lists/project-list-source';
import { projectSortOptions, sortRuleOf } from './lists/sort-options';
import { type NearbyPlaces, type NearbySearch, NearbySearchService } from './nearby-places';
import { ProjectRequests } from './project-requests';
import type { ProjectRecord } from './records/project-record';
import type { MenuSettings } from './records/project-settings';
import type { MarketplaceGroup } from './records/replies';
import { BookingSettings } from './selection/booking-settings';
import { ProjectFinder } from './selection/project-finder';
import { ProjectLoader } from './selection/project-loader';
import { SelectedProject } from './selection/selected-project';

/**
 * The facade for everything about projects; the work is done in the folders beside it. Each instance has its own
 * selected project and marketplace, all share the projects kept on the device.
 */
@Injectable({ providedIn: 'root' })
export class ProjectService extends ProjectRequests {
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly translation = inject(TranslationService);
  private readonly cache = inject(ProjectCache);
  private readonly listSource = inject(ProjectListSource);
  private readonly loader = inject(ProjectLoader);
  private readonly finder = inject(ProjectFinder);
  private readonly bookingSettings = inject(BookingSettings);
  private readonly places = inject(NearbySearchService);
  private readonly analytics = inject(GaService);
  private readonly loading = inject(LoadingService);
  private readonly marketplace = new Marketplace();
  private readonly selected = new SelectedProject();

  /** The project that the user works on. Templates follow it. */
  get selectedProject(): ProjectRecord | undefined {
    return this.selected.record();
  }
  /** @deprecated Use `isHidden` of `hidden-sections.ts`. */
  get menuSetting(): MenuSettings | null {
    return this.selected.settings()?.MenuSettings ?? null;
  }
  get maxPriorityPerUnit(): number {
    return this.selected.maxPriorityPerUnit();
  }
  get maxUnitPerBallot(): number {
    return this.selected.maxUnitPerBallot();
  }
  /** Buyers order the units of a ballot by priority. */
  get unitPriorityEnabled(): boolean {
    return !!this.selected.ballots()?.EnableUnitPriority;
  }
  /** The sales launch of the selected project has begun. */
  get startLaunchEvent(): boolean {
    return !!this.selected.ballots()?.StartLaunchEvent;
  }
  /** The organisation's own projects as the sync changes them. None before they were read, and while some are missing. */
  get keptProjects(): KeptList['list'] {
    return this.cache.wholeList();
  }
  /** The user may release units and take them back. */
  getSetReleasePermission(): boolean {
    return !!this.selected.settings()?.AllowSetNotRelease;
  }
  /** Units of the selected project are booked by ballot. */
  isBallotApplicable(): boolean {
    const isOn = this.selected.settings()?.EnableBallotSearchInBooking;
    return this.globals.isBallotApplicable() && !!isOn;
  }
  canExportSitePlan(): boolean {
    return !!this.selected.settings()?.EnableSitePlanExport;
  }
  /** The project of a page's address isn't the selected one yet. */
  isReloadRequired(id?: Id | null): boolean {
    return !!id && !this.selected.is(id);
  }

  /** Selects a project; nothing changes without one. */
  setSelectedProject(project?: ProjectRecord | null): void {
    if (project) this.selected.select(project);
  }
  /** Selects a project that was selected before in this session. Without one, none is selected, and it returns false. */
  selectAgain(id: Id | undefined): boolean {
    return this.selected.selectAgain(id);
  }
  /** Lays new fields over a project, if it is still the selected one. */
  changeSelectedProject(id: Id, changes: Partial<ProjectRecord>): void {
    this.selected.change(id, changes);
  }
  /** Ends the selection; with an id only if that project is still the selected one. */
  clearSelectedProject(id?: Id): void {
    if (id === undefined || this.selected.is(id)) this.selected.clear();
  }
  /** Selects the project with this id; false when there is none. Nothing is selected once the page has gone. */
  checkAndSetSelectedProject(id: Id, page?: DestroyRef): Promise<boolean> {
    return this.selectFound(this.finder.find(id), page);
  }
  /** As `checkAndSetSelectedProject`, for pages that need the project's own facts rather than its unit filters. */
  checkAndSetSelectedProjectDetail(id: Id, page?: DestroyRef): Promise<boolean> {
    return this.selectFound(this.finder.findDetail(id), page);
  }
  /** Makes sure that the selected project has its booking form; false when that failed. */
  async loadBookFormSetting(): Promise<boolean> {
    const project = this.selectedProject;
    if (project?.BookingSetting) return true;
    const loaded = project && (await this.bookingSettings.load(project));
    if (loaded) this.selected.change(project.Id, loaded);
    return !!loaded;
  }
  /** Makes sure that the selected project has the filters of its units, and returns them; none when that failed. */
  async loadUnitFilterSettings(): Promise<ProjectRecord['UnitFilterSettings']> {
    const project = this.selectedProject;
    if (!project || project.UnitFilterSettings) return project?.UnitFilterSettings;
    const { UnitFilterSettings } = await this.loader.withUnitFilters(project);
    if (UnitFilterSettings) {
      this.selected.change(project.Id, { UnitFilterSettings });
      void this.cache.changeProjectInLocalDB(project.Id, { UnitFilterSettings });
    }
    return UnitFilterSettings;
  }

  /** An own project as its page shows it; null when there is none with this id. */
  getInternalPropertyDetailFromApi(id: Id): Promise<ProjectRecord | null> {
    return this.loader.detail(id);
  }
  getInternalPropertyDetailWithUnitFilterFromApi(id: Id): Promise<ProjectRecord | null> {
    return this.loader.detailWithUnitFilters(id);
  }
  requestProjectInfoViaFastSync(id: Id): Promise<ProjectRecord | null> {
    return this.loader.fastSync(id);
  }
  /** The selected project's unit filters with these keys. With `background`, no loader is shown. */
  async getUnitFilters(
    keys: readonly string[],
    { background = false } = {},
  ): Promise<FilterItem[]> {
    const request = this.loadUnitFilterSettings();
    return filtersOf(await (background ? request : this.loading.whileReading(request)), keys);
  }
  /** As `getUnitFilters`; while the selected project has no filters, those of the project with this id. */
  async getUnitFiltersV2(keys: readonly string[], id: Id): Promise<FilterItem[]> {
    const own = this.selectedProject?.UnitFilterSettings;
    if (own) return filtersOf(own, keys);
    const reply = await this.getUnitFilterSetting({ PropertyId: id }).catch(() => undefined);
    return filtersOf(reply?.FilterSettings, keys);
  }

  /** The organisation's own projects. */
  getInternalListingrojects(): Promise<readonly ProjectRecord[] | null> {
    return this.listSource.forList();
  }
  /** The same for the project search. */
  getAllProjects(): Promise<readonly ProjectRecord[] | null> {
    return this.listSource.forSearch();
  }
  getProjectListingSortOption(): SortOption[] {
    return projectSortOptions.map((option) => ({
      ...option,
      Name: this.translation.translate(option.Name),
    }));
  }
  /** @deprecated Use `projectOrder`. */
  getSortOption(option: SortOption): Partial<SortRule> {
    return sortRuleOf(option);
  }
  /** The tabs between marketplace and own projects, for users who may see both. */
  getTabs(): TabButton[] {
    if (!this.globals.hasInternalAccess) return [];
    const { translate } = this.translation;
    return listTabs(translate, this.globals.User?.OrgDisplayName);
  }
  /** The filters of the own list, as the organisation last set them. */
  async getFilters(): Promise<ProjectFilterSettings> {
    await this.globals.setPropertyFilterSettings();
    return deepCopy(this.globals.PropertyFilterSettings);
  }
  /** Fetches other developers' projects, and keeps those by region for the search. */
  async loadMarketplace(): Promise<MarketplaceLists> {
    const reply = answered(await this.getAllMarketplaceProjects());
    const lists = splitFeatured(reply.PropertyGroups ?? []);
    this.setMarketplaceProjects(lists.groups);
    return lists;
  }
  /** Keeps the groups that the marketplace lists, for its search. */
  setMarketplaceProjects(groups: readonly MarketplaceGroup[]): void {
    this.marketplace.set(groups);
  }
  /** The marketplace as last set; nothing when it has to be fetched. */
  getMarketplaceProjects(): MarketplaceGroup[] | undefined {
    return this.marketplace.copy();
  }
  getMarketplaceProjectsWithoutGrouping(): ProjectRecord[] {
    return this.marketplace.allProjects();
  }
  clearMarketplaceProjects(): void {
    this.marketplace.clear();
  }
  /** Places of some types near a project. */
  getMapData(search: NearbySearch): Promise<NearbyPlaces> {
    return this.places.find(search);
  }

  /** The projects kept on this device. */
  getProjectsFromLocalDB(): Promise<KeptList['list']> {
    return this.cache.getProjectsFromLocalDB();
  }
  cleanProjectsFromLocalDB(): Promise<void> {
    return this.cache.cleanProjectsFromLocalDB();
  }
  getLocalPropertyById(id: Id): Promise<ProjectRecord | undefined> {
    return this.cache.getLocalPropertyById(id);
  }
  /** Replaces a kept project with a newer record; one that isn't kept is not added. */
  setProjectToLocalDB(project: ProjectRecord): Promise<void> {
    return this.cache.setProjectToLocalDB(project);
  }
  removePropertyInLocalDBWithIds(ids?: readonly Id[] | null): Promise<void> {
    return this.cache.removePropertyInLocalDBWithIds(ids);
  }
  addMorePropertiesToLocalDB(projects?: readonly ProjectRecord[] | null): Promise<void> {
    return this.cache.addMorePropertiesToLocalDB(projects);
  }
  /**
   * Takes over what a sync brings of a kept project, and returns the new record to a caller that passes in the old one.
   */
  updateNewProjectToDB(
    synced: ProjectRecord,
    old?: ProjectRecord | null,
    mediaUpdateMode?: number,
  ): Promise<ProjectRecord | null> {
    return this.cache.updateNewProjectToDB(synced, old, mediaUpdateMode);
  }
  /** The selected project is kept on this device, so a sync may bring changes to it. */
  async checkSelectedProjectNeedToSync(): Promise<boolean> {
    const project = this.selectedProject;
    if (!project || project.isMarketplace) return false;
    const list = await this.getProjectsFromLocalDB();
    return !!list?.some(({ Id }) => sameId(Id, project.Id));
  }

  /** Reports an action by its event key; keys that aren't reported do nothing. */
  createGA(source: string, key: string, screenPath: string, extra = '', extra2 = ''): void {
    const names = eventNames(key, this.rights.isProspect());
    if (!names) return;
    const { screen, category, action, label } = names;
    this.sendGA(source, screen, category, action, label, screenPath, extra, extra2);
  }
  sendGA(
    source: string,
    screenName: string,
    appEventCategory: string,
    appEventAction: string,
    appEventLabel: string,
    screenPath: string,
    additionalInformation = '',
    additionalInformation2 = '',
  ): void {
    // Organisations without a region report nothing about projects.
    if (this.globals.orgSettings.Region == null) return;
    this.analytics.report({
      source,
      screenName,
      appEventCategory,
      appEventAction,
      appEventLabel,
      screenPath,
      additionalInformation,
      additionalInformation2,
      propSelected: this.selectedProject,
    });
  }

  private async selectFound(
    finding: Promise<ProjectRecord | null>,
    page?: DestroyRef,
  ): Promise<boolean> {
    const select = this.selected.beginSelecting(page);
    const project = await finding;
    if (project) select(project);
    return !!project;
  }
}

function filtersOf(
  settings: FilterSettings | null | undefined,
  keys: readonly string[],
): FilterItem[] {
  return deepCopy((settings?.ListFilters ?? []).filter(({ Key }) => keys.includes(Key)));
}
