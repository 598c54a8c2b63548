import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  Injector,
  signal,
} from '@angular/core';
import { Router } from '@angular/router';
import { IonFooter } from '@ionic/angular/ion-footer';
import { LeadAnalyticsEvent } from '#core/constants/analytics/analytics-events';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode, RefusedError } from '#core/functions/reply-codes';
import type { FieldSetting, FieldUpdate, FormValues } from '#core/models/field-setting';
import { leadDetailLink, leadListLink } from '#core/navigation/links';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { BallotService } from '#domain/ballots/ballot.service';
import { sendBuyer } from '#domain/leads/duplicate-buyer';
import { isLead, type Lead } from '#domain/leads/lead';
import { leadFormLink } from '#domain/leads/lead-links';
import type { LeadFormRecord, LeadSaveReply } from '#domain/leads/lead-requests';
import { LeadService } from '#domain/leads/lead.service';
import { DebounceClickDirective } from '#shared/directives/debounce-click.directive';
import { KeepFocusInViewDirective } from '#shared/directives/keep-focus-in-view.directive';
import { asksBeforeLeaving } from '#shared/fields/asks-before-leaving';
import { endEntry } from '#shared/fields/end-entry';
import { LeadInputsComponent } from '#shared/fields/lead-inputs/lead-inputs.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { EditedRecord } from '#shared/page/edited-record';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { withoutOfferBubble } from '#shared/page/offer-bubble';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { opensSeparately, pageState } from '#shared/page/page-state';
import { readBeforeSaving } from '#shared/page/read-before-saving';
import { withAgentOf, withChoices } from './form-choices';
import { isHidden } from './form-layout';
import type { FormFault } from './form-record';
import { LeadForm } from './lead-form';

const texts = {
  create: { title: 'txt_AddNewLead', save: 'lbl_AddLead' },
  duplicate: { title: 'txt_DuplicateLead', save: 'btn_Save' },
  edit: { title: 'txt_EditLead', save: 'btn_Save' },
};

/** The form that the organisation configured, to create a lead, to copy one for another project, or to edit one. */
@Component({
  selector: 'app-lead-generate',
  imports: [
    PAGE_FRAME,
    DebounceClickDirective,
    IonFooter,
    KeepFocusInViewDirective,
    LeadInputsComponent,
    LoadFailureComponent,
    NgTemplateOutlet,
  ],
  templateUrl: './lead-generate.page.html',
  styleUrl: './lead-generate.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadGeneratePage {
  private readonly service = inject(LeadService);
  private readonly globals = inject(GlobalService);
  private readonly organisation = inject(OrganisationTexts);
  private readonly events = inject(CommunicationService);
  private readonly ballots = inject(BallotService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly router = inject(Router);
  private readonly injector = inject(Injector);
  protected readonly navigator = pageNavigator();
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  private readonly state = pageState(leadFormLink)();
  protected readonly kind = this.state?.type ?? 'create';
  private readonly start: Partial<Lead> = this.state?.data ?? {
    AgentId: this.globals.UserProfile?.Id ?? '',
  };

  protected readonly texts = texts[this.kind];
  protected readonly isHidden = isHidden;
  protected readonly showMore = signal(this.kind === 'edit');
  /** There is no form, and nothing to send, before the agents are known. */
  protected readonly form = load(() => this.buildForm(), {
    loader: true,
    // The lead no longer exists, and its own page says so.
    onError: (error) => error instanceof RefusedError && this.navigator.back(),
  });

  private isSaved = false;
  private readonly edited = new EditedRecord<FormValues>((name, values) =>
    this.form.value()!.inWords(name, values, this.organisation.datePattern),
  );
  private readonly readAgain = readBeforeSaving();
  private readonly sendNew = sendBuyer(
    ({ isMeant = false }, form: LeadForm) => this.postNew(form.record(isMeant)),
    (reply) => this.followCreation(reply),
    {
      personOf: (form) => form.person,
      announce: () => this.events.setLeadsChanged([]),
      creates: () => true,
    },
  );
  private readonly sendEdited = sendBuyer(
    ({ isMeant = false }, _form: LeadForm, values: FormValues) =>
      this.service.updateLead({ Leads: [{ ...values, Duplicate: isMeant, Id: this.start.Id }] }),
    (reply) => this.followEdit(reply),
    { personOf: (form) => form.person, announce: () => this.announceEdit() },
  );
  private readonly save = oneAtATime(async (form: LeadForm) => {
    if (this.kind !== 'edit') return this.sendNew(form);
    const now = await this.readAgain(() => this.readLead());
    const values = now && (await this.edited.partsToSave(form.versions(now)));
    if (values) await this.sendEdited(form, values);
  });

  constructor() {
    addBreadcrumb();
    opensSeparately(leadFormLink);
    withoutOfferBubble();
    asksBeforeLeaving(() => !this.isSaved && !!this.form.value()?.isChanged);
    this.events.clearsetCurrentSelectedProjId();
    void this.form.run();
    if (this.kind !== 'edit') this.report(LeadAnalyticsEvent.LEAD_ADD_VIEW);
  }

  /** Stores a field's value. Source and campaign get a new project, and drop a choice that it doesn't offer. */
  protected updateForm(form: LeadForm, field: FieldSetting, update: FieldUpdate): void {
    form.take(field, update);
    if (field.FieldName === 'PropertyId') this.events.setCurrentSelectedProjId(form.projectId());
  }

  protected submit(form: LeadForm): void {
    endEntry(this.page);
    const fault = form.check();
    void (fault ? this.showFault(form, fault) : this.save(form));
  }

  private async buildForm(): Promise<LeadForm> {
    const isEdit = this.kind === 'edit';
    const [{ AgentLists }, start] = await Promise.all([
      this.service.reassignAgentList(),
      isEdit ? this.readLead() : this.start,
    ]);
    const agents = isEdit ? withAgentOf(start, AgentLists ?? []) : (AgentLists ?? []);
    const { LeadConfigJson, CrmStatusSettings } = this.globals;
    const fields = withChoices(LeadConfigJson.BuyerFieldSettings ?? [], agents, CrmStatusSettings);
    return new LeadForm(fields, this.kind, start);
  }

  /** The edited lead as it is now: the page that led here may be old. */
  private async readLead(): Promise<Lead> {
    const reply = await this.service.getLeadDetail({ BuyerId: this.start.Id ?? '' });
    if (isLead(reply)) return reply;
    this.announceEdit();
    throw new RefusedError(reply);
  }

  private showFault(form: LeadForm, { field, message }: FormFault): Promise<void> {
    if (form.sections().more.includes(field)) this.showMore.set(true);
    const box = this.page.querySelector(`[data-field="${CSS.escape(field.FieldName)}"]`);
    afterNextRender(() => box?.scrollIntoView({ block: 'center' }), { injector: this.injector });
    return this.alerts.showError(this.text(message));
  }

  private postNew(lead: LeadFormRecord): Promise<LeadSaveReply> {
    this.report(LeadAnalyticsEvent.LEAD_ADD);
    return this.service.createLead({ Leads: [lead] });
  }

  private followCreation(reply: LeadSaveReply): Promise<unknown> {
    const { Error, Message, LeadId } = reply;
    if (!hasCode(reply, ResponseCode.PASS)) return this.alerts.showError(Error?.Message);
    this.isSaved = true;
    this.report(LeadAnalyticsEvent.LEAD_ADD_SUCCESS);
    void this.toasts.presentToast(Message || this.text('txt_LeadCreateSucc'));
    return LeadId
      ? this.navigator.open(leadDetailLink.at({ id: LeadId }), undefined, { replace: true })
      : this.navigator.open(leadListLink, undefined, { replace: true });
  }

  private followEdit(reply: LeadSaveReply): void {
    const { Error, Message } = reply;
    if (!hasCode(reply, ResponseCode.PASS)) {
      const reason = (hasCode(reply, ResponseCode.FAIL) && Message) || Error?.Message;
      return void this.alerts.showError(reason || this.text('txt_ErrLeadForm'));
    }
    this.isSaved = true;
    this.report(LeadAnalyticsEvent.LEAD_UPDATE);
    void this.toasts.presentToast(Message || this.text('txt_LeadCreateSucc'));
    this.navigator.back();
  }

  private announceEdit(): void {
    this.events.setLeadsChanged([this.start.Id ?? '']);
    this.ballots.setRefreshBallots(); // they show their buyers
  }

  private report(event: LeadAnalyticsEvent): void {
    this.service.createGA(event, this.router.url);
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
