import { inject, Injectable } from '@angular/core';
import { retainOnLogout, StorageKey, StorageKeys } from '#core/constants/storage-keys';
import { UserRole, UserType } from '#core/constants/user-codes';
import { environment } from '#core/environment/environment';
import { CommunicationService } from '#core/events/communication.service';
import { PageBars } from '#core/events/page-bars';
import type { BreadCrumb } from '#core/models/bread-crumb';
import type { SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { LocaleSettings } from '#core/models/locale-settings';
import type { OrgSettings } from '#core/models/org-settings';
import type { TwoFactorConfig, UserProfile, UserRecord } from '#core/models/user-record';
import { Device } from '#core/platform/device';
import { KeyValueStore } from '#core/platform/key-value-store';
import { noSettings } from './app-fields';
import { fieldOfKey, heldUntilAsked } from './held-keys';
import { LeadLookups } from './lead-lookups';
import { arranged, storeKeys } from './settings-lists';

/** The app's state and the only access to the device's store. Its fields are told in `app-fields.ts`. */
@Injectable({ providedIn: 'root' })
export class GlobalService extends LeadLookups {
  private readonly store = inject(KeyValueStore);
  private readonly events = inject(CommunicationService);
  private readonly bars = inject(PageBars);
  private readonly device = inject(Device);

  /** Settled once the stored settings are held; it never fails. */
  readonly ready: Promise<void> = this.readSettings();

  /** The build belongs to one organisation. */
  get isBranded(): boolean {
    return !!environment.ORG_CODE;
  }
  /** The user is a prospective buyer. */
  get isProspect(): boolean {
    return this.User?.UserType === UserType.Prospect;
  }
  get isQDR(): boolean {
    return this.User?.OrgName === 'qdr';
  }
  readonly isLeadQualificationEnabled = false;
  // What pages want of the bars around them is kept by `PageBars`.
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
  /** The app runs on Android or iOS. */
  get isPhone(): boolean {
    return this.device.isNativeApp || this.device.isMobileWeb;
  }
  /** The app runs in a desktop browser. */
  get isTablet(): boolean {
    return !this.isPhone;
  }

  /** Fails with `StorageUnavailableMessage` when nothing can be kept on this device. */
  ensureStore(): Promise<void> {
    return this.store.ensureLasting();
  }
  /** Holds a value where it has a field, and stores it. */
  dbset(key: string, value: unknown): Promise<void> {
    const kept = arranged(key, value);
    if (!heldUntilAsked.has(key)) this.hold(key, kept);
    return this.store.set(key, kept);
  }
  /** Stores a value and leaves the fields alone. */
  saveToDB(key: string, value: unknown): Promise<void> {
    return this.store.set(key, value);
  }
  dbget<T>(key: string): Promise<T | undefined> {
    return this.store.get<T>(key);
  }
  dbremove(key: string): Promise<void> {
    return this.store.remove(key);
  }
  /** Removes everything, what a sign-out keeps too. */
  dbclear(): Promise<void> {
    return this.store.clear();
  }
  /** Removes everything but what a sign-out keeps. */
  async dbClearNotAll(): Promise<true> {
    const keys = await this.store.keys();
    const gone = keys.filter((key) => !retainOnLogout.includes(key));
    await Promise.all(gone.map((key) => this.store.remove(key)));
    return true;
  }

  /** Takes over the settings lists of a dictionary or sync reply, and with them the organisation's settings. */
  setAppLocaleCRMSettings(locale?: LocaleSettings, orgSettings?: OrgSettings): void {
    if (locale) this.takeLists(locale);
    if (orgSettings?.LastDateSync) {
      void this.dbset(StorageKeys.ORG_SETTINGS, orgSettings);
      void this.dbset(StorageKeys.LAST_DATE_SYNC, orgSettings.LastDateSync);
    }
    const language = orgSettings?.PreferredLanguageCode;
    if (language != null && language !== '') void this.takeLanguage(language);
  }
  async setPropertyFilterSettings(): Promise<void> {
    await this.holdStored(StorageKeys.PROPERTY_FILTER_SETTING);
  }
  async setApprovalFilterSettings(): Promise<void> {
    await this.holdStored(StorageKeys.APPROVAL_FILTER_SETTING);
  }
  /** The sort orders that the organisation offers for the list with this key. */
  async getSortOptions(key: string): Promise<SortOption[] | undefined> {
    return (await this.dbget<Record<string, SortOption[]>>(StorageKeys.SORT_OPTIONS))?.[key];
  }
  getUnassignedAccess(): Promise<boolean | undefined> {
    return this.dbget(StorageKeys.UNASSIGNED_LEADS_ACCESS);
  }

  async saveUserProfile(profile: UserProfile): Promise<void> {
    await this.dbset(StorageKeys.USER_PROFILE, profile);
    this.UserProfile = profile;
  }
  /** Takes the profile from the store. */
  async setUserProfile(): Promise<void> {
    const stored = await this.dbget<UserProfile>(StorageKeys.USER_PROFILE);
    if (stored) this.UserProfile = stored;
  }
  /** Sets the held user's role; the store doesn't know it. */
  setRole(role: UserRole = UserRole.SALES_REP): void {
    if (!this.User) return;
    this.User = { ...this.User, Role: role, IsManager: role === UserRole.MANAGER };
    this.events.setRoleChanged(role);
  }

  setTwoFactorConfig(config: TwoFactorConfig | undefined): Promise<void> {
    return this.dbset(StorageKeys.TWO_FACTOR_CONFIG, config);
  }
  /** Keeps what the service last said about a second factor. */
  setLoginCode(code: string): Promise<void> {
    return this.dbset(StorageKey.LoginCode, code);
  }
  getLoginCode(): Promise<string | undefined> {
    return this.dbget(StorageKey.LoginCode);
  }
  clearLoginCode(): Promise<void> {
    return this.dbremove(StorageKey.LoginCode);
  }
  /** Keeps whether the second factor was given. */
  set2FAOTPStatus(complete: boolean): Promise<void> {
    return this.dbset(StorageKey.TwoFactorComplete, complete);
  }
  get2FAOTPStatus(): Promise<boolean | undefined> {
    return this.dbget(StorageKey.TwoFactorComplete);
  }
  /** Notes that the user is active now. */
  setActiveDateTime(): Promise<void> {
    return this.dbset(StorageKey.LastActiveDateTime, Date.now());
  }
  getActiveDateTime(): Promise<number | undefined> {
    return this.dbget(StorageKey.LastActiveDateTime);
  }
  setIsOTPModalOpen(open: boolean): void {
    this.isOTPModalOpen = open;
  }
  setIsSyncProjectList(sync: boolean): void {
    this.isSyncProjectList = sync;
  }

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

  private async readSettings(): Promise<void> {
    await Promise.allSettled(
      [...fieldOfKey].map(async ([key, field]) => {
        const start = this[field];
        const stored = await this.dbget(key);
        // What was set meanwhile is newer.
        if (this[field] === start) this.hold(key, stored);
      }),
    );
  }

  private hold(key: string, value: unknown): void {
    const field = fieldOfKey.get(key);
    if (field) Object.assign(this, { [field]: value ?? noSettings()[field] });
  }

  private async holdStored(key: string): Promise<void> {
    const stored = await this.dbget(key);
    if (stored) this.hold(key, stored);
  }

  private takeLists(locale: LocaleSettings): void {
    for (const [part, key] of storeKeys) void this.dbset(key, locale[part]);
    if (locale.PropertyFilterSettings) this.PropertyFilterSettings = locale.PropertyFilterSettings;
  }

  private async takeLanguage(code: Id): Promise<void> {
    const stored = await this.dbget<UserRecord>(StorageKey.User);
    const Language = Math.trunc(Number(code));
    if (!stored || !this.User || Number.isNaN(Language)) return;
    this.User = { ...this.User, Language };
    await this.saveToDB(StorageKey.User, { ...stored, Language });
    await this.dbset(StorageKey.SelectedLanguage, code);
  }
}
