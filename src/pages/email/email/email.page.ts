import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import {
  MyProjectAnalyticsEvent,
  ProjectAnalyticsEvent,
} from '#core/constants/analytics/analytics-events';
import { ResponseCode } from '#core/constants/response-code';
import { NavigationSource } from '#core/constants/route-paths';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { hasCode } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { emailLink, type EmailNavigationState } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { EmailAttachments } from '#domain/email/email-attachments';
import { emailAttachmentLink } from '#domain/email/email-links';
import { getEmailPayload, projectOfEmail } from '#domain/email/email-payload';
import { EmailService } from '#domain/email/email.service';
import { projectListLink } from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import { asksBeforeLeaving } from '#shared/fields/asks-before-leaving';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { opensSeparately, pageState } from '#shared/page/page-state';
import { send } from '#shared/page/send';
import { RecipientFieldComponent } from './recipient-field/recipient-field.component';

/** Writes an e-mail to a lead or about a project, and has the service send it. */
@Component({
  selector: 'app-email',
  imports: [PAGE_FRAME, IonButton, IonCheckbox, RecipientFieldComponent, TextFieldComponent],
  templateUrl: './email.page.html',
  styleUrls: ['../../../shared/page/column-page.scss', './email.page.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmailPage {
  private readonly emails = inject(EmailService);
  private readonly projects = inject(ProjectService);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly router = inject(Router);
  private readonly page = inject(DestroyRef);
  private readonly navigator = pageNavigator();
  private readonly opening = pageState(emailLink)();
  private readonly recipients = viewChild(RecipientFieldComponent);

  protected readonly globals = inject(GlobalService);
  protected readonly rights = inject(Rights);
  protected readonly state: EmailNavigationState = this.opening ?? {};
  protected readonly emailChips = signal<readonly string[]>([]);
  protected readonly message = signal(this.state.body ?? '');
  protected readonly wantsCopy = signal(false);
  protected readonly attachments = new EmailAttachments(
    projectOfEmail(this.state, this.projects.selectedProject),
    this.state.files,
  );
  private readonly firstFiles = this.fileIds();

  /** The page can still be tapped for a moment after the e-mail was sent. */
  private isSent = false;
  private readonly sendEmail = send(() => this.post(), {
    announce: () => this.state.buyerId && this.events.setLeadsChanged([this.state.buyerId]),
    creates: () => true,
    onReply: (reply) => this.showOutcome(reply),
  });

  constructor() {
    addBreadcrumb();
    opensSeparately(emailLink);
    asksBeforeLeaving(() => !this.isSent && this.isFilled());
    if (!this.opening)
      void inject(PageNavigator).open(projectListLink, undefined, { replace: true });
  }

  protected selectFiles(): void {
    void this.navigator.open(emailAttachmentLink, { attachments: this.attachments });
  }

  /** @param hasAllRecipients Every text was an address: otherwise somebody would get nothing. */
  protected async onClickSendEmail(hasAllRecipients: boolean): Promise<void> {
    if (this.isSent) return;
    if (hasAllRecipients && this.emailChips().length) await this.sendEmail();
    else await this.alerts.showInfo(this.translation.translate('txt_ErrValidEmail'));
  }

  /** Whether the user has written anything, or chosen other files. */
  private isFilled(): boolean {
    return (
      this.message() !== (this.state.body ?? '') ||
      !!this.recipients()?.isChanged ||
      this.fileIds() !== this.firstFiles
    );
  }

  private fileIds(): string {
    const ids = this.attachments.selectedAttachments().map(({ Id }) => String(Id));
    return ids.sort().join();
  }

  private post(): Promise<ServiceResponse> {
    const payload = getEmailPayload(this.state, {
      recipients: this.emailChips(),
      message: this.message(),
      attachments: this.attachments.selectedAttachments(),
      project: this.attachments.selectedProperty,
      copyTo: this.wantsCopy() ? this.globals.User?.UserName : undefined,
    });
    return payload.BuyerId ? this.emails.sendEmail(payload) : this.emails.sendEmailGeneric(payload);
  }

  private showOutcome(reply: ServiceResponse): void {
    const { buyerId } = this.state;
    this.isSent = hasCode(reply, ResponseCode.PASS);
    if (buyerId && this.page.destroyed) return;
    if (this.isSent && !buyerId) this.reportShare();
    if (this.isSent) this.navigator.back();
    if (reply.Message) void this.toasts.presentToast(reply.Message);
    else if (!this.isSent) void this.toasts.presentErrorOrGenericMessage(reply);
  }

  private reportShare(): void {
    const {
      source = NavigationSource.EMPTY,
      marketPlaceGATypes = ProjectAnalyticsEvent.PROJECT_SHAREEMAIL_SUCCESS,
      myProjectGATypes = MyProjectAnalyticsEvent.MY_PROJECT_SHAREEMAIL_SUCCESS,
    } = this.state;
    const project = this.attachments.selectedProperty;
    const key = project?.isMarketplace ? marketPlaceGATypes : myProjectGATypes;
    const kind = project?.IsFeatured ? 'Featured' : 'Non-Featured';
    this.projects.createGA(source, key, this.router.url, kind);
  }
}
