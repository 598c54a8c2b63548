import { inject, Injectable, SecurityContext, signal } from '@angular/core';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import { DeviceOs, DeviceType } from '#core/constants/device-codes';
import type { ShareKind } from '#core/constants/share-codes';
import type { TaskType } from '#core/constants/task-codes';
import type { TwoFactorClick } from '#core/constants/user-codes';
import type { FileViewerOptions, ViewerFile } from '#core/models/viewer-file';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Device } from '#core/platform/device';
import { FrameAddress } from '#core/platform/frame-address';
import { Orientation } from '#core/platform/orientation';
import { SilentMode } from '#core/platform/silent-mode';
import { Viewport } from '#core/platform/viewport';
import { ExternalApps } from './external-apps';
import { LeadContacts } from './lead-contacts';
import type { TwoFactorClickData } from './modal-pages';
import {
  type ModalContent,
  type ModalData,
  type ModalInputs,
  type ModalResult,
  Modals,
} from './modals';
import { OrganisationTexts } from './organisation-texts';
import { RestrictedFiles, type SharedFile } from './restricted-files';
import { type ActionExtras, type ShareOption, Sharing } from './sharing';
import { type OnTwoFactorClosed, TwoFactorModal } from './two-factor-modal';

/** Content that can be scrolled, such as `ion-content`. */
export interface ScrollingContent {
  scrollByPoint(x: number, y: number, duration: number): Promise<void>;
}

/** The facade for what all screens share; the work stands in the files beside it and in `functions/`. */
@Injectable({ providedIn: 'root' })
export class UiUtilService extends OrganisationTexts {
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
    if (this.device.isAndroid) return DeviceOs.Android;
    return this.device.isIOS ? DeviceOs.iOS : DeviceOs.Web;
  }
  /** The device that a user record names. */
  getDeviceType(): DeviceType {
    if (this.device.isTablet) return DeviceType.Tablet;
    return this.device.isNativeApp ? DeviceType.Phone : DeviceType.Web;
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

  /** Brings an element into view, then moves the content so many pixels further down. */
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
    (await import('./rounded-bar')).registerRoundedBar();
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
  /** A local number as records hold it: "+65 91234567". */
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
