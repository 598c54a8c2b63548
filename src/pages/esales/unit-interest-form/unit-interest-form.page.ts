import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { FormMode } from '#core/constants/form-codes';
import { CallingCodes } from '#core/contacts/calling-codes';
import { ErrorLog } from '#core/feedback/error-log';
import { NotificationService } from '#core/feedback/notification.service';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { NvBookingInputComponent } from '#domain/booking-ui/input/booking-input.component';
import {
  AddButtonComponent,
  RemoveButtonComponent,
} from '#domain/booking-ui/part-title/part-title.component';
import { NvUploadFileComponent } from '#domain/documents/upload-file/upload-file.component';
import { interestFields } from '#domain/interests/interest-fields';
import { interestFormLink } from '#domain/interests/interest-links';
import { withCampaignsOf } from '#domain/leads/project-ties';
import { ProjectService } from '#domain/projects/project.service';
import { UnitSlotsComponent } from '#domain/units/unit-slots/unit-slots.component';
import { DebounceClickDirective } from '#shared/directives/debounce-click.directive';
import { KeepFocusInViewDirective } from '#shared/directives/keep-focus-in-view.directive';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { asksBeforeLeaving } from '#shared/fields/asks-before-leaving';
import { FormFocus } from '#shared/fields/form-focus';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { withoutOfferBubble } from '#shared/page/offer-bubble';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { opensSeparately, pageState } from '#shared/page/page-state';
import { NvDropdownComponent } from '#shared/pickers/dropdown/dropdown.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { InterestDraft } from './interest-draft';
import { InterestFieldsComponent } from './interest-fields.component';
import { InterestForm } from './interest-form';

/** Records which units of the selected project a buyer wants, or changes that record. */
@Component({
  selector: 'app-unit-interest-form',
  imports: [
    PAGE_FRAME,
    AddButtonComponent,
    DebounceClickDirective,
    InterestFieldsComponent,
    IonFooter,
    KeepFocusInViewDirective,
    NvBookingInputComponent,
    NvDropdownComponent,
    NvUploadFileComponent,
    RemoveButtonComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    UnitSlotsComponent,
  ],
  providers: [FormFocus],
  templateUrl: './unit-interest-form.page.html',
  styleUrl: './unit-interest-form.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitInterestFormPage {
  private readonly translation = inject(TranslationService);
  private readonly state = pageState(interestFormLink)();

  protected readonly navigator = pageNavigator();
  protected readonly mode = this.state?.UnitInterest ? FormMode.Edit : FormMode.Create;
  /** None when the page was opened by its address, which doesn't say what the form is for. */
  protected readonly form = this.buildForm();

  constructor() {
    addBreadcrumb();
    opensSeparately(interestFormLink);
    withoutOfferBubble();
    asksBeforeLeaving(() => !!this.form?.isFilled);
    if (this.form) return;
    void inject(NotificationService).showRequestError();
    this.navigator.back();
  }

  private buildForm(): InterestForm | undefined {
    const project = inject(ProjectService).selectedProject;
    if (!this.state || !project) return undefined;
    const { LeadConfigJson, InterestConfigJson } = inject(GlobalService);
    const offered = withCampaignsOf(
      LeadConfigJson.BuyerFieldSettings ?? [],
      [project.Id],
      inject(ErrorLog),
    );
    const draft = new InterestDraft({
      ...this.state,
      project,
      fields: interestFields({ BuyerFieldSettings: [...offered] }, InterestConfigJson),
      callingCodes: inject(CallingCodes).codes(),
      translate: this.translation.translate,
    });
    return new InterestForm(draft);
  }
}
