import { inject, Injectable, SecurityContext, signal } from '@angular/core';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import type { DeviceOs, DeviceType } from '#core/constants/device-codes';
import type { ShareKind } from '#core/constants/share-codes';
import type { TaskType } from '#core/constants/task-codes';
import type { TwoFactorClick } from '#core/constants/user-codes';
import { CallingCodes } from '#core/contacts/calling-codes';
import { LeadContacts } from '#core/contacts/lead-contacts';
import * as amounts from '#core/functions/amounts';
import { bindingOf, fillBindings } from '#core/functions/custom-form/bindings';
import { checkBindings, checkValues, type FieldStates } from '#core/functions/custom-form/checks';
import { displayText } from '#core/functions/custom-form/display';
import type { DateValue } from '#core/functions/dates';
import type { TwoFactorClickData } from '#core/modals/modal-pages';
import {
  type ModalContent,
  type ModalData,
  type ModalInputs,
  type ModalResult,
  Modals,
} from '#core/modals/modals';
import { type OnTwoFactorClosed, TwoFactorModal } from '#core/modals/two-factor-modal';
import type { CultureSetting } from '#core/models/culture-setting';
import type { FieldSetting, FormCheckResult, FormValues } from '#core/models/field-setting';
import type { FileViewerOptions, ViewerFile } from '#core/models/viewer-file';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { Device } from '#core/platform/device';
import { FrameAddress } from '#core/platform/frame-address';
import { Orientation } from '#core/platform/orientation';
import { SilentMode } from '#core/platform/silent-mode';
import { Viewport } from '#core/platform/viewport';
import { ExternalApps } from '#core/sharing/external-apps';
import { RestrictedFiles, type SharedFile } from '#core/sharing/restricted-files';
import { type ActionExtras, type ShareOption, Sharing } from '#core/sharing/sharing';
import { TranslationService } from '#core/translation/translation.service';
import { PlainOperations } from './plain-operations';

/** Content that can be scrolled, such as `ion-content`. */
export interface ScrollingContent {
  scrollByPoint(x: number, y: number, duration: number): Promise<void>;
}

/**
 * A facade for the small services and plain functions that screens share.
 *
 * @deprecated Use those themselves: the members here name them.
 */
@Injectable({ providedIn: 'root' })
export class UiUtilService extends PlainOperations {
  private readonly device = inject(Device);
  private readonly viewport = inject(Viewport);
  private readonly orientation = inject(Orientation);
  private readonly silentMode = inject(SilentMode);
  private readonly frameAddress = inject(FrameAddress);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly navigator = inject(PageNavigator);
  private readonly modals = inject(Modals);
  private readonly twoFactor = inject(TwoFactorModal);
  private readonly apps = inject(ExternalApps);
  private readonly sharing = inject(Sharing);
  private readonly restrictedFiles = inject(RestrictedFiles);
  private readonly contacts = inject(LeadContacts);
  private readonly phones = inject(CallingCodes);
  private readonly texts = inject(OrganisationTexts);
  private readonly translate = inject(TranslationService).translate;
  private readonly cardHeight = signal(0);

  /** Height of the tallest text block among the project cards of a phone, in pixels. */
  get infoCardHeight(): number {
    return this.cardHeight();
  }
  set infoCardHeight(height: number) {
    this.cardHeight.set(height);
  }

  /** The app runs inside the native shell of a phone or tablet, not in a browser. */
  isNativeApp(): boolean {
    return this.device.isNativeApp;
  }
  isIOS(): boolean {
    return this.device.isIOS;
  }
  isAndroid(): boolean {
    return this.device.isAndroid;
  }
  /** The app runs in the browser of a phone. */
  isMobileWeb(): boolean {
    return this.device.isMobileWeb;
  }
  /** The window is wide enough for the layout with the side bar. */
  isDesktop(): boolean {
    return this.viewport.isDesktop();
  }
  getDimension(): { height: number; width: number } {
    return { height: this.viewport.height(), width: this.viewport.width() };
  }
  /** Width of the desktop side menu, 0 without one. */
  getDesktopMenuOffset(): number {
    return document.getElementById('desktopMenu')?.offsetWidth ?? 0;
  }
  /** The system that a user record names. */
  getDeviceOS(): DeviceOs {
    return this.device.os;
  }
  /** The device that a user record names. */
  getDeviceType(): DeviceType {
    return this.device.type;
  }
  lockOrientation(): Promise<void> {
    return this.orientation.lockPortrait();
  }
  unlockOrientation(): Promise<void> {
    return this.orientation.unlock();
  }
  isInSilentMode(): Promise<boolean> {
    return this.silentMode.isOn();
  }

  /** Scrolls an element into view, then the content by the given pixels further down. */
  scrollToViewWithOffset(
    element: Element,
    content: ScrollingContent,
    offset: number,
  ): Promise<void> {
    element.scrollIntoView();
    return content.scrollByPoint(0, offset, 0);
  }
  /** Shows a widget, or a page by its name, as a modal that only its own buttons close. */
  openModal<C extends ModalContent, D = ModalData<C>>(
    widget: C,
    inputs?: ModalInputs<C>,
    onClose?: (result: ModalResult<D>) => void,
    styleClass?: string,
  ): Promise<void> {
    return this.modals.open(widget, inputs, onClose, { styleClass });
  }
  /** Shows how to set up an authenticator app, when the service has sent what that needs. */
  open2FASetupModal(onClose: OnTwoFactorClosed): Promise<void> {
    return this.twoFactor.openSetup(onClose);
  }
  /** Asks for the code of an authenticator app. */
  open2FAOTPModal(onClose: OnTwoFactorClosed, otpExpired?: boolean): Promise<void> {
    return this.twoFactor.openCode(onClose, otpExpired);
  }
  /** Does what a button of the two-factor modal asks for. */
  twoFAModalEventCallback(click: TwoFactorClick, data?: TwoFactorClickData): Promise<void> {
    return this.twoFactor.handleClick(click, data);
  }

  /** Shows a web page over the app. */
  openInApp(address: string): Promise<void> {
    return this.apps.openWebPage(address);
  }
  /** Hands a link to the app of the device that knows it. */
  openExternalApp(link: string): Promise<void> {
    return this.apps.launch(link);
  }
  openPlaystore(appId: string): Promise<void> {
    return this.apps.openPlayStore(appId);
  }
  openAppstore(appId: string): Promise<void> {
    return this.apps.openAppStore(appId);
  }
  /** Copies a text and tells whether that worked. */
  copyToClipboard(text: string): Promise<void> {
    return this.apps.copy(text);
  }
  /** An address as a frame or media element takes it. */
  getSafeUrl(address: string | null | undefined): SafeResourceUrl {
    return this.frameAddress.trust(address);
  }
  /** Markup from the server without anything that could run; bind it to `innerHTML`. */
  getSafeHTMLText(markup: string | null | undefined): string {
    return this.sanitizer.sanitize(SecurityContext.HTML, markup ?? '') ?? '';
  }
  /** Shows files full screen. */
  viewFile(files: readonly ViewerFile[], options?: FileViewerOptions): Promise<boolean> {
    return this.navigator.open(fileViewerLink, { files, options });
  }
  /** Makes the chart type "roundedBar" known; wait for it before drawing one. */
  async setUpChartRoundCorner(): Promise<void> {
    (await import('#core/charts/rounded-bar')).registerRoundedBar();
  }

  /** The culture and currency of amounts that name none. */
  get cultureInfo(): Readonly<CultureSetting> {
    return this.texts.culture();
  }
  setCultureInfo(culture: string | null | undefined, currency: string | null | undefined): void {
    this.texts.setCulture({ culture, currency });
  }
  /** An amount as its culture writes money, such as "S$1,234.5"; empty for 0. */
  formatCurrency(
    value: amounts.Amount,
    culture?: string | null,
    currency?: string | null,
    leastDigits?: number,
  ): string {
    return this.texts.money(value, { culture, currency }, leastDigits);
  }
  /** As `formatCurrency`; a prefix, or else the currency that was named, replaces the symbol. */
  currencyFormatter(
    value: amounts.Amount,
    culture?: string | null,
    currency?: string | null,
    leastDigits?: number,
    prefix?: string | null,
  ): string {
    const text = this.formatCurrency(value, culture, currency, leastDigits);
    const start = prefix || currency;
    return start ? amounts.withPrefix(start, text) : text;
  }
  /** The number that an amount text shows. */
  unFormatCurrencyVal(text: string, culture = this.cultureInfo.culture): number {
    return amounts.readAmount(text, culture);
  }
  /** How the organisation writes days, such as "dd/MM/yyyy". */
  get datePattern(): string {
    return this.texts.datePattern;
  }
  /** A day with its name, such as "Fri, 05/03/2021". */
  getDisplayDateFormat(date: DateValue): string {
    return this.texts.dayWithName(date);
  }
  /** A priority such as "2nd Priority"; null when there is none. */
  getPriorityText(priority: number | null | undefined): string | null {
    return this.texts.priority(priority);
  }
  /** The title of a task's modal. */
  getTaskTitle(taskType: number): string {
    return this.texts.taskTitle(taskType);
  }
  /** The start of every link to a stored document. It carries the sign-in token: never log, share or store it. */
  getDocumentViewBaseLink(): string {
    return this.texts.documentLinkBase();
  }

  /** The text of a field in a read-only form; null when the stored choice is gone. */
  getDisplayValueInCustomFormFields(values: FormValues, field: FieldSetting): string | null {
    return displayText(values, field, this.datePattern, this.translate);
  }
  /** The text of a stored value in detail views. */
  getFormFieldValue(field: FieldSetting, value: unknown): string {
    return this.texts.storedValue(field, value);
  }
  /** Fills the bindings that a form's fields write into from stored values; true when there was any. */
  updateBindingValue(
    fields: readonly FieldSetting[] | null | undefined,
    values: FormValues,
    bindings: FormValues,
  ): boolean {
    return fillBindings(fields, values, bindings, this.phones.codes());
  }
  /** A stored value as its field edits it. */
  getBindingObj(field: FieldSetting, value: unknown): unknown {
    return bindingOf(field, value, this.phones.codes());
  }
  /** Checks all fields of a form while they are edited and marks those that fail. */
  validateCustomForm(
    fields: readonly FieldSetting[],
    bindings: FormValues,
    states: FieldStates,
    message: string,
  ): Pick<FormCheckResult, 'valid' | 'message'> {
    return checkBindings(fields, bindings, states, message, this.translate);
  }
  /** Checks a form's values up to the first field that fails. */
  checkFormValid(values: FormValues, fields: readonly FieldSetting[]): FormCheckResult {
    return checkValues(values, fields, this.translate);
  }

  /** The entries of a share menu; on a device media go through its own sheet. */
  getShareOptions(forMedia?: boolean): ShareOption[] {
    return this.sharing.options(forMedia);
  }
  /** Shares a text by messenger; for an e-mail the text is the project's id. */
  commonShare(kind: ShareKind, text: string, extras?: object): void {
    this.sharing.share(kind, text, extras);
  }
  /** Calls a number, opens a chat with it, or writes an e-mail to a lead. */
  openAction(type: TaskType, target: string, extras?: ActionExtras): void {
    this.sharing.act(type, target, extras);
  }
  /** Shows the device's share sheet with a text, a file, or both. */
  openNativeSharing(message?: string, file?: string): Promise<void> {
    return this.sharing.openSheet(message, file);
  }
  /** Hands on the files that may be shared, after the user has seen which may not. */
  filterRestrictFiles<T extends SharedFile>(
    files: readonly T[],
    share: (files: T[]) => unknown,
  ): Promise<void> {
    return this.restrictedFiles.filter(files, share);
  }
  /** Tells that a file may not be shared. */
  showRestrictFileMessage(file: SharedFile): Promise<void> {
    return this.restrictedFiles.tell(file);
  }
  /** A local number with the organisation's calling code in front: "6591234567". */
  checkAndPrependCountryCode(phone: string): string {
    return this.phones.withDigits(phone);
  }
  /** A local number in the format of records: "+65 91234567". */
  prependPlusAndCountryCode(phone: string): string {
    return this.phones.withPlus(phone);
  }
  /** The user lets the app read and write contacts. */
  hasPermission(): Promise<boolean> {
    return this.contacts.hasPermission();
  }
  contactExists(phone: string): Promise<boolean> {
    return this.contacts.exists(phone);
  }
  /** Saves a contact: true when done, -1 when the number has one already, false when it can't be. */
  createContact(name: string, phone: string): Promise<boolean | -1> {
    return this.contacts.create(name, phone);
  }
}
