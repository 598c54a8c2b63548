import { inject, Injectable } from '@angular/core';
import { retainOnLogout, StorageKey, StorageKeys } from '../constants/storage-keys';
import { StageTerminalStatus } from '../constants/lead-codes';
import { UserRole, UserType } from '../constants/user-codes';
import { environment } from '../environment/environment';
import { CommunicationService } from '../events/communication.service';
import { sameId } from '../functions/ids';
import type { BreadCrumb } from '../models/bread-crumb';
import type { Id } from '../models/id';
import type { LeadStage, LeadStatus, LocaleSettings } from '../models/locale-settings';
import type { OrgSettings } from '../models/org-settings';
import type { TwoFactorConfig, UserProfile, UserRecord } from '../models/user-record';
import { Device } from '../platform/device';
import { KeyValueStore } from '../platform/key-value-store';
import { noSettings } from './app-fields';
import { FeatureSwitches } from './feature-switches';
import { fieldOfKey, heldUntilAsked } from './held-keys';
import { countByStatus, labelledValue, withDays } from './lead-lookups';
import { arranged, storeKeys } from './settings-lists';

/** The app's state and the only door to the device's store. Its fields are told in `app-fields.ts`. */
@Injectable({ providedIn: 'root' })
export class GlobalService extends FeatureSwitches {
  private readonly store = inject(KeyValueStore);
  private readonly events = inject(CommunicationService);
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
  /** There is a page to go back to in the trail. */
  get breadCrumbPresent(): boolean {
    return this.breadCrumbs.filter((entry) => !entry.hide).length > 1;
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
    this.events.setFullscreenView(fullScreen);
    this.fullScreenWithoutMenu = fullScreen;
  }
  getBreadCrumb(id: string): BreadCrumb | undefined {
    return this.breadCrumbs.find((entry) => entry.id === id);
  }
  /** Renames an entry of the trail. */
  setBreadCrumb(id: string, name: string): void {
    this.breadCrumbs = this.breadCrumbs.map((entry) =>
      entry.id === id ? { ...entry, name } : entry,
    );
  }
  setBreadCrumbTranslate(translate: boolean): void {
    this.translateBreadCrumb = translate;
  }

  getLeadStatus(id: Id | undefined): LeadStatus | false {
    return this.CrmStatusSettings.find((status) => sameId(status.Id, id)) ?? false;
  }
  /** How many leads stand in each status, by its name. */
  getStatusCountInLeads(leads: readonly { StatusId?: Id }[] = []): Record<string, number> {
    return countByStatus(leads, this.CrmStatusSettings);
  }
  getOrderedStageSetting(): readonly LeadStage[] {
    return this.CrmStageSettings;
  }
  /** The place of the lead's stage; 0 when it has none of these. */
  getStageIndex(stages: readonly LeadStage[], lead: { StageId?: Id }): number {
    return Math.max(
      stages.findIndex((stage) => sameId(stage.Id, lead.StageId)),
      0,
    );
  }
  findLeadByStageId<T extends { Key?: Id }>(list: readonly T[], key: Id): Partial<T> {
    return list.find((entry) => sameId(entry.Key, key)) ?? {};
  }
  findStageById<T extends { StageId?: Id }>(list: readonly T[], id: Id): Partial<T> {
    return list.find((entry) => sameId(entry.StageId, id)) ?? {};
  }
  getStage(id: Id | undefined): LeadStage | undefined {
    return this.CrmStageSettings.find((stage) => sameId(stage.Id, id));
  }
  /** Ids of the stages that end the pipeline in this way, or don't end it. */
  getStages(terminal: StageTerminalStatus = StageTerminalStatus.NONTERMINAL): Id[] {
    return this.CrmStageSettings.filter((stage) => stage.TerminalStatus === terminal).map(
      (stage) => stage.Id,
    );
  }
  /** The stage in which a lead starts. */
  getNewStage(): LeadStage | undefined {
    return this.CrmStageSettings[0];
  }
  getTaskName(id: Id): string {
    return this.TaskTypeList.find((type) => sameId(type.Id, id))?.Description ?? '';
  }
  /** A value of the lead form with the field's label. */
  getLeadConfigSelectionFieldValue(fieldName: string, value: unknown) {
    return labelledValue(this.LeadConfigJson, fieldName, value);
  }
  /** Puts the number of days after which a lead is idle in the place of the 'n' of a text. */
  getAgeingLeadLimitMessage(text: string): string {
    return withDays(text, this.AgeingLeadLimit);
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
