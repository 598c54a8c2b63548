import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  type OnDestroy,
  type OnInit,
  signal,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ResponseCode } from '#core/constants/response-code';
import { TwoFactorClick, TwoFactorMode } from '#core/constants/user-codes';
import { NotificationService } from '#core/feedback/notification.service';
import type { TwoFactorClickData } from '#core/modals/modal-pages';
import { Keyboard } from '#core/platform/keyboard';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { CloseButtonComponent } from '#shared/ui/close-button/close-button.component';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { CodeEntryComponent } from './code-entry/code-entry.component';

const LAST_SLIDE = 2;

/** Sets up an authenticator app and asks for its code, or for the code alone. Only a valid code opens the app. */
@Component({
  selector: 'app-nv-two-factor',
  imports: [
    CloseButtonComponent,
    CodeEntryComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    TranslatePipe,
  ],
  templateUrl: './two-factor.component.html',
  styleUrl: './two-factor.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvTwoFactorComponent implements OnInit, OnDestroy {
  /** The app is set up already. */
  readonly OTPOnly = input(false);
  /** The user was away for too long. */
  readonly otpExpired = input(false);
  /** Opens stores and the authenticator app, and copies texts. */
  readonly storeClickCallback =
    input<(click: TwoFactorClick, data?: TwoFactorClickData) => unknown>();

  private readonly globals = inject(GlobalService);
  protected readonly viewport = inject(Viewport);
  private readonly closeModal = modalCloser();
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly keyboard = inject(Keyboard);
  private readonly codeEntry = viewChild(CodeEntryComponent);
  private readonly slides = viewChild<ElementRef<HTMLElement>>('slides');

  protected readonly TwoFactorClick = TwoFactorClick;
  protected readonly slideNumbers = [0, 1, LAST_SLIDE];
  /** The slides have replaced the introduction. */
  protected readonly showSetup = signal(false);
  protected readonly activeSlideIndex = signal(0);
  protected readonly onLastSlide = computed(() => this.activeSlideIndex() === LAST_SLIDE);
  protected readonly grayBG = computed(() => this.OTPOnly() || this.onLastSlide());
  protected readonly mode = computed(() =>
    this.OTPOnly() ? TwoFactorMode.Validate : TwoFactorMode.Confirm,
  );
  private verified = false;

  /** The data for an authenticator app, as the service sent it. */
  protected readonly account = this.globals.twoFactorConfig;
  protected readonly details = [
    { label: 'lbl_AccountName', text: this.account?.AccountName, canCopy: true },
    { label: 'lbl_SecretKey', text: this.account?.AuthenticationManualCode, canCopy: true },
    { label: 'lbl_KeyType', text: this.account?.KeyType },
  ];

  constructor() {
    // Without this the back key would go to a modal below.
    setUpModal(() => undefined);
    afterRenderEffect(() => {
      if (this.onLastSlide()) this.codeEntry()?.focus();
    });
  }

  ngOnInit(): void {
    this.globals.setIsOTPModalOpen(true);
    void this.keyboard.setResizeMode('none');
    void this.globals.set2FAOTPStatus(false);
    if (this.otpExpired()) void this.globals.setLoginCode(ResponseCode.TWOFA_OTP_EXPIRED);
  }

  ngOnDestroy(): void {
    this.globals.setIsOTPModalOpen(false);
    void this.keyboard.setResizeMode('native');
  }

  ionViewDidEnter(): void {
    this.codeEntry()?.focus();
  }

  protected beginSetup(): void {
    this.showSetup.set(true);
  }

  protected goNext(): void {
    this.showSlide(this.activeSlideIndex() + 1);
  }
  protected goPrev(): void {
    if (this.activeSlideIndex()) this.showSlide(this.activeSlideIndex() - 1);
    else this.goBack();
  }
  /** Returns to the introduction; the slides start over. */
  protected goBack(): void {
    this.showSetup.set(false);
    this.activeSlideIndex.set(0);
  }

  protected onSlideWillChange({ scrollLeft, clientWidth }: HTMLElement): void {
    if (clientWidth) this.activeSlideIndex.set(Math.round(scrollLeft / clientWidth));
  }

  protected click(click: TwoFactorClick, data?: TwoFactorClickData): void {
    this.storeClickCallback()?.(click, data);
  }

  protected onQRClick(): void {
    this.click(TwoFactorClick.QRClick, {
      secret: this.account?.AuthenticationManualCode,
      accountName: this.account?.AccountName,
    });
  }

  /** A code was valid: no second factor is owed any more. */
  protected async pass(): Promise<void> {
    this.verified = true;
    await Promise.allSettled([
      this.globals.setActiveDateTime(),
      this.globals.set2FAOTPStatus(true),
      this.globals.clearLoginCode(),
    ]);
    this.closeModal({ otpVerified: true });
  }

  /** Cancels, after a warning that this signs the user out. After a valid code in another tab it doesn't. */
  protected async dismiss(): Promise<void> {
    const [header, message] = ['lbl_2FAAuth', 'mesg_2FAClosingWarning'].map(
      this.translation.translate,
    );
    const isGiven = () => this.globals.get2FAOTPStatus();
    const agreed = (await isGiven()) || (await this.alerts.confirm({ header, message }));
    const otpVerified = !!(await isGiven()); // perhaps while the warning was open
    if (!agreed || this.verified) return;
    this.globals.secondFactorGiven = otpVerified;
    this.closeModal({ otpVerified });
  }

  private showSlide(index: number): void {
    const slides = this.slides()?.nativeElement;
    slides?.scrollTo({ left: index * slides.clientWidth });
  }
}
