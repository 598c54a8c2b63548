import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  type OnInit,
  runInInjectionContext,
  signal,
  viewChild,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { CommunicationService } from '#core/events/communication.service';
import { ErrorLog } from '#core/feedback/error-log';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { leadingGuid } from '#core/functions/ids';
import type { FieldSetting, FieldUpdate } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import type { UnitRecord } from '#domain/units/records/unit-record';
import { UnitSlotsComponent } from '#domain/units/unit-slots/unit-slots.component';
import { DebounceClickDirective } from '#shared/directives/debounce-click.directive';
import { KeepFocusInViewDirective } from '#shared/directives/keep-focus-in-view.directive';
import { asksBeforeLeaving } from '#shared/fields/asks-before-leaving';
import { endEntry } from '#shared/fields/end-entry';
import { LeadInputsComponent } from '#shared/fields/lead-inputs/lead-inputs.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { kioskWhile } from '#shared/page/full-screen';
import { withoutOfferBubble } from '#shared/page/offer-bubble';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { LinkPipe } from '#shared/pipes/link.pipe';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { getFieldValue } from './reservation';
import { isHidden, PROJECT_FIELD } from './visitor-fields';
import { VisitorForm, type VisitorSetup } from './visitor-form';
import { VisitorSubmission } from './visitor-submission';

/** Milliseconds after a save in which another tap on the button is ignored as a repetition. */
const SECOND_TAP = 3000;

/** Registers a person for a project: a visitor at the counter, or a prospect who registers, enquires or reserves. */
@Component({
  selector: 'app-e-signin-form',
  imports: [
    PAGE_FRAME,
    DebounceClickDirective,
    IonCheckbox,
    IonFooter,
    KeepFocusInViewDirective,
    LeadInputsComponent,
    LinkPipe,
    NgTemplateOutlet,
    UnitSlotsComponent,
  ],
  templateUrl: './e-signin-form.page.html',
  styleUrl: './e-signin-form.page.scss',
  host: { '[class.kiosk]': 'isKiosk()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ESigninFormPage implements OnInit {
  readonly viewAsModal = input<boolean>();
  /** A modal's project; a page has it in its address. */
  readonly selectedProjectId = input<Id>();
  /** The unit that the visitor enquires about. */
  readonly unitInterestInfo = input<VisitorSetup['enquiry']>();
  /** The unit that the visitor reserves. */
  readonly reserveUnitInfo = input<UnitRecord>();

  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly log = inject(ErrorLog);
  private readonly route = inject(ActivatedRoute);
  private readonly injector = inject(Injector);
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly content = viewChild.required(IonContent);
  private readonly navigator = pageNavigator();
  private readonly closeModal = modalCloser();
  private readonly mayLeave = asksBeforeLeaving(() => !!this.form()?.isChanged);
  private submission = this.newSubmission();
  private savedAt = -Infinity;
  private readonly givenId = computed(() =>
    String(
      (this.viewAsModal() ? this.selectedProjectId() : this.route.snapshot.paramMap.get('id')) ??
        '',
    ),
  );

  protected readonly config = this.globals.orgSettings.ESignConfigJson;
  protected readonly isHidden = isHidden;
  protected readonly form = signal<VisitorForm | undefined>(undefined);
  protected readonly showMore = signal(false);
  /** More text after the project's id makes the page a kiosk, which visitors can't close. */
  protected readonly isKiosk = computed(() => this.givenId() !== leadingGuid(this.givenId()));
  protected readonly title = computed(() => {
    const unit = this.reserveUnitInfo();
    return unit
      ? `Reserve Unit - ${getFieldValue(unit, 'Name') ?? ''}`
      : this.text('lbl_RegisterInterest');
  });

  constructor() {
    withoutOfferBubble();
    kioskWhile(this.isKiosk);
  }

  ngOnInit(): void {
    runInInjectionContext(this.injector, () => {
      if (this.viewAsModal()) setUpModal(() => void this.dismiss());
      else addBreadcrumb();
    });
    const fields = this.config?.BuyerCustomFieldSettings?.BuyerFieldSettings;
    if (!fields) {
      void this.alerts.showRequestError();
      return this.navigateBack();
    }
    const setup: VisitorSetup = {
      fields,
      projectId: leadingGuid(this.givenId()),
      agentId: this.globals.UserProfile?.Id ?? '',
      enquiry: this.unitInterestInfo(),
      translate: (key) => this.text(key),
      log: this.log,
    };
    this.form.set(new VisitorForm(setup));
  }

  /** Stores a field's value. The campaign field gets the new projects, and drops a choice that they don't offer. */
  protected updateForm(form: VisitorForm, field: FieldSetting, update: FieldUpdate): void {
    form.take(field, update);
    if (field.FieldName === PROJECT_FIELD)
      this.events.setCurrentSelectedProjId(form.projectIds() ?? '');
  }

  /** Checks the form, and sends it or scrolls to its first fault. */
  protected submit(form: VisitorForm): Promise<void> {
    endEntry(this.page);
    if (!form.isChanged && performance.now() - this.savedAt < SECOND_TAP) return Promise.resolve();
    const [fault, unit] = [form.check(), this.reserveUnitInfo()];
    if (!fault) return unit ? this.submission.reserve(form, unit) : this.submission.signIn(form);
    if (form.sections().more.includes(fault.field)) this.showMore.set(true);
    const box = this.page.querySelector(`[data-field="${CSS.escape(fault.field.FieldName)}"]`);
    afterNextRender(() => box?.scrollIntoView({ block: 'center' }), { injector: this.injector });
    return this.alerts.showError(fault.message);
  }

  /** Empties the form; after a change it asks first. */
  protected async clearForm(): Promise<void> {
    endEntry(this.page);
    if (!this.form()?.isChanged) return this.clear();
    const [header, message] = [this.text('lbl_Warning'), this.text('lbl_WarningClearForm')];
    if (!(await this.alerts.confirm({ header, message }))) return;
    this.clear();
    await this.toasts.presentToast(this.text('lbl_ResetSuccess'));
  }

  /** For the cross, and for Escape and Back over the modal. */
  protected async dismiss(): Promise<void> {
    if (!this.viewAsModal() || (await this.mayLeave())) this.navigateBack();
  }

  /** At the counter the form stays for the next visitor. */
  private finish(): void {
    this.savedAt = performance.now();
    this.clear();
    if (this.rights.isProspect()) this.navigateBack();
  }

  private clear(): void {
    this.form.update((form) => form && new VisitorForm(form.setup));
    this.submission = this.newSubmission();
    void this.content().scrollToTop();
  }

  /** Each visitor has one: nobody is asked about another's lost reply. */
  private newSubmission(): VisitorSubmission {
    return runInInjectionContext(this.injector, () => new VisitorSubmission(() => this.finish()));
  }

  private navigateBack(): void {
    if (this.viewAsModal()) this.closeModal();
    else this.navigator.back();
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
