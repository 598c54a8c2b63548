import { inject, Injectable } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { UserRole, UserType } from '#core/constants/user-codes';
import { environment } from '#core/environment/environment';
import { CommunicationService } from '#core/events/communication.service';
import { PageBars } from '#core/events/page-bars';
import type { BreadCrumb } from '#core/models/bread-crumb';
import type { SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { OrgSettings } from '#core/models/org-settings';
import type { TwoFactorConfig, UserProfile } from '#core/models/user-record';
import { Device } from '#core/platform/device';
import type { Entries } from '#core/platform/key-value-drivers';
import { KeyValueStore } from '#core/platform/key-value-store';
import { SharedSession } from '#core/platform/shared-session';
import { LeadLookups } from './lead-lookups';
import type { StoreRow } from './store-row';
import {
  cachedFields,
  keysThatStay,
  type LocaleSettings,
  settingsLists,
  Stored,
} from './store-table';

/** A row with its new value. */
type NewValue<T> = readonly [row: StoreRow<T>, value: T | null | undefined];

/**
 * The app's state and the only access to the device's store. Its fields are described in `app-fields.ts`, and what is
 * stored in `store-table.ts`.
 */
@Injectable({ providedIn: 'root' })
export class GlobalService extends LeadLookups {
  private readonly shared = inject(SharedSession);
  private readonly store = inject(KeyValueStore);
  private readonly events = inject(CommunicationService);
  private readonly bars = inject(PageBars);
  private readonly device = inject(Device);

  /** Resolves once the stored settings are in memory; it never fails. */
  readonly ready: Promise<void> = this.readSettings();

  /** The build belongs to one organisation. */
  get isBranded(): boolean {
    return !!environment.ORG_CODE;
  }
  /** The user is a prospective buyer. */
  get isProspect(): boolean {
    return this.User?.UserType === UserType.Prospect;
  }
  /**
   * The user still has to give a second factor. Prospects have no account that one could protect, and nobody can set one
   * up before the service has sent its record, perhaps only with the first sync.
   */
  get owesSecondFactor(): boolean {
    if (this.loginCode === ResponseCode.TWOFA_SETUP && !this.twoFactorConfig) return false;
    return !!this.loginCode && !this.secondFactorGiven && !this.isProspect;
  }
  /** The user sees the bookings of others too, and may filter them by sales representative. */
  get TransactionManager(): boolean {
    const filters = this.TransactionFilterSettings.ListFilters ?? [];
    return filters.some(({ Key, Values }) => Key === 'SalesRep' && !!Values?.length);
  }
  get isQDR(): boolean {
    return this.User?.OrgName === 'qdr';
  }
  readonly isLeadQualificationEnabled = false;
  // `PageBars` keeps what pages want of the bars around them. The app asks it directly.
  get fullScreenWithoutMenu(): boolean {
    return this.bars.fullScreen.isAsked();
  }
  get breadCrumbs(): readonly BreadCrumb[] {
    return this.bars.breadCrumbs();
  }
  get lastBreadCrumbVisibleIndex(): number {
    return this.bars.lastBreadCrumbVisibleIndex();
  }
  get breadCrumbPresent(): boolean {
    return this.bars.breadCrumbPresent();
  }
  /** @deprecated Use `Device`, which tells the native app from a phone's browser. */
  get isPhone(): boolean {
    return this.device.isNativeApp || this.device.isMobileWeb;
  }
  /** @deprecated Use `Device`. Despite its name, this is true in a desktop browser. */
  get isTablet(): boolean {
    return !this.device.isNativeApp && !this.device.isMobileWeb;
  }

  /** Fails with `StorageUnavailableMessage` when nothing can be kept on this device. */
  ensureStore(): Promise<void> {
    return this.store.ensureLasting();
  }
  /** Stores a value, and updates its field if it has one. */
  dbset<T>(row: StoreRow<T>, value: NoInfer<T> | null | undefined): Promise<void> {
    return this.dbsetAll([row, value]);
  }
  /** The same for values that belong together: if there isn't room for all of them, none is stored. */
  dbsetAll<T extends unknown[]>(...values: { [I in keyof T]: NewValue<T[I]> }): Promise<void> {
    const entries = values.map(([row, value]): [string, unknown] => {
      const arranged = value ? (row.arrange?.(value) ?? value) : value;
      this.setField(row, arranged);
      return [row.key, arranged];
    });
    return this.save(entries);
  }
  /** Stores a value and leaves the fields alone. */
  saveToDB<T>(row: StoreRow<T>, value: NoInfer<T> | null | undefined): Promise<void> {
    return this.save([[row.key, value]]);
  }
  /** The stored value, or the row's start value when there is none. */
  async dbget<T>(row: StoreRow<T>): Promise<T> {
    const stored = await this.store.get<T>(row.key);
    // A null counts as none, unless the row starts with nothing.
    return (stored ?? row.start ?? stored) as T;
  }
  async dbremove(row: StoreRow<unknown>): Promise<void> {
    this.setField(row, undefined);
    if (this.shared.isCurrent()) await this.store.remove(row.key);
  }
  /** Removes everything, even what a sign-out keeps. */
  dbclear(): Promise<void> {
    return this.store.clear();
  }
  /** Drops the values in memory after another tab has emptied the store. */
  forgetStored(): void {
    this.store.forget();
  }
  /** Removes everything but what a sign-out keeps. This ends the session for all tabs. */
  async dbClearNotAll(): Promise<true> {
    this.shared.take();
    await this.store.clear(keysThatStay);
    return true;
  }

  /**
   * Takes over the settings lists of a dictionary or sync reply, and with them the organisation's settings. A list that
   * the reply lacks has not changed; one that is null is empty now.
   */
  setAppLocaleCRMSettings(locale: LocaleSettings = {}, orgSettings?: OrgSettings): void {
    const news = Object.entries<StoreRow<unknown>>(settingsLists)
      .filter(([name]) => name in locale)
      .map(([name, row]): NewValue<unknown> => [row, locale[name as keyof LocaleSettings]]);
    if (orgSettings?.LastDateSync)
      news.push(
        [Stored.orgSettings, orgSettings],
        // Stored without the rest, it would keep the service from sending that again.
        [Stored.lastDateSync, orgSettings.LastDateSync],
      );
    void this.dbsetAll(...news);
    const language = orgSettings?.PreferredLanguageCode;
    if (language != null && language !== '') void this.takeLanguage(language);
  }
  setPropertyFilterSettings(): Promise<void> {
    return this.readField(Stored.PropertyFilterSettings);
  }
  setApprovalFilterSettings(): Promise<void> {
    return this.readField(Stored.ApprovalFilterSettings);
  }
  /** The sort orders that the organisation offers for the list with this key. */
  async getSortOptions(key: string): Promise<SortOption[] | undefined> {
    return (await this.dbget(Stored.SortOptions))[key] ?? undefined;
  }
  getUnassignedAccess(): Promise<boolean | undefined> {
    return this.dbget(Stored.UnassignedLeadsAccess);
  }

  saveUserProfile(profile: UserProfile): Promise<void> {
    return this.dbset(Stored.UserProfile, profile);
  }
  /** Takes the profile from the store. */
  setUserProfile(): Promise<void> {
    return this.readField(Stored.UserProfile);
  }
  /** Sets the user's role in memory; the store doesn't have it. */
  setRole(role: UserRole = UserRole.SALES_REP): void {
    if (!this.User) return;
    this.User = { ...this.User, Role: role, IsManager: role === UserRole.MANAGER };
    this.events.setRoleChanged(role);
  }

  setTwoFactorConfig(config: TwoFactorConfig | undefined): Promise<void> {
    return this.dbset(Stored.twoFactorConfig, config);
  }
  /** Keeps what the service last said about a second factor. */
  setLoginCode(code: string): Promise<void> {
    return this.dbset(Stored.loginCode, code);
  }
  getLoginCode(): Promise<string | undefined> {
    return this.dbget(Stored.loginCode);
  }
  clearLoginCode(): Promise<void> {
    return this.dbremove(Stored.loginCode);
  }
  /** Keeps whether the second factor was given. */
  set2FAOTPStatus(complete: boolean): Promise<void> {
    return this.dbset(Stored.secondFactorGiven, complete);
  }
  get2FAOTPStatus(): Promise<boolean | undefined> {
    return this.dbget(Stored.secondFactorGiven);
  }
  /** Notes that the user is active now. */
  setActiveDateTime(): Promise<void> {
    return this.dbset(Stored.lastActive, Date.now());
  }
  getActiveDateTime(): Promise<number | undefined> {
    return this.dbget(Stored.lastActive);
  }
  setIsOTPModalOpen(open: boolean): void {
    this.isOTPModalOpen = open;
  }
  setIsSyncProjectList(sync: boolean): void {
    this.isSyncProjectList = sync;
  }

  // Pages use `shared/page` instead of these four.
  /** Shows a page without menu and header, or gives them back. */
  showFullscreen(fullScreen: boolean): void {
    this.bars.fullScreen.always.set(fullScreen);
  }
  getBreadCrumb(id: string): BreadCrumb | undefined {
    return this.breadCrumbs.find((entry) => entry.id === id);
  }
  /** Renames an entry of the breadcrumbs. */
  setBreadCrumb(id: string, name: string): void {
    this.bars.setBreadCrumb(id, name);
  }
  setBreadCrumbTranslate(translate: boolean): void {
    this.translateBreadCrumb = translate;
  }

  /** Nothing of a session that another tab has ended is written. */
  private async save(entries: Entries): Promise<void> {
    if (this.shared.isCurrent()) await this.store.setAll(entries);
  }

  private async readSettings(): Promise<void> {
    await Promise.allSettled(
      [...cachedFields].map(async ([row, field]) => {
        const start = this[field];
        const stored = await this.dbget(row);
        // A value that was set in the meantime is newer.
        if (this[field] === start) this.setField(row, stored);
      }),
    );
  }

  private setField(row: StoreRow<unknown>, value: unknown): void {
    const field = cachedFields.get(row);
    if (field) Object.assign(this, { [field]: value ?? row.start });
  }

  private async readField(row: StoreRow<unknown>): Promise<void> {
    const stored = await this.dbget(row);
    if (stored !== row.start) this.setField(row, stored);
  }

  private async takeLanguage(code: Id): Promise<void> {
    const Language = Math.trunc(Number(code));
    if (!this.User || Number.isNaN(Language)) return;
    this.User = { ...this.User, Language };
    const stored = await this.dbget(Stored.User);
    if (!stored || !this.User) return;
    // Another language may have been chosen meanwhile.
    await this.saveToDB(Stored.User, { ...stored, Language: this.User.Language });
    await this.dbset(Stored.selectedLanguage, code);
  }
}
