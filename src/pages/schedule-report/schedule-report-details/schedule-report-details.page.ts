import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { reportFormLink } from '#domain/reports/report-links';
import { type ReportChangeReply, ReportService } from '#domain/reports/report.service';
import { sentReportAlert } from '#domain/reports/sent-report-alert';
import { asksBeforeLeaving } from '#shared/fields/asks-before-leaving';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { send } from '#shared/page/send';
import { NvSegmentComponent } from '#shared/ui/segment/segment.component';
import { activeStates, frequencies } from './report-choices';
import { ReportDraft } from './report-draft';

/** A request that ends the form, and what to say when it fails and the service gives no reason. */
type Change = [request: () => Promise<ReportChangeReply>, failure: string];

/** Creates a scheduled report, or changes or deletes a stored one. */
@Component({
  selector: 'app-schedule-report-details',
  imports: [PAGE_FRAME, IonButton, NvSegmentComponent, SelectFieldComponent, TextFieldComponent],
  templateUrl: './schedule-report-details.page.html',
  styleUrl: '../../../shared/page/column-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScheduleReportDetailsPage {
  private readonly service = inject(ReportService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();
  private readonly tellSent = sentReportAlert();

  protected readonly draft = new ReportDraft(pageState(reportFormLink)()?.selectedReportId);
  protected readonly frequencies = frequencies;
  protected readonly activeStates = activeStates;
  /** Empty fields are marked once the user has tried to send the form. */
  private readonly marksEmpty = signal(false);
  /** The page can still be tapped for a moment after its work is done. */
  private isDone = false;

  private readonly sendChange = send((...[request]: Change) => request(), {
    creates: () => !this.draft.reportId,
    onReply: (reply, _, failure) => this.finish(reply, failure),
    onError: (_error, _request, failure) => this.alerts.showError(failure),
  });
  protected readonly dynamicSendReport = send(
    () => this.service.sendReportDynamic(this.draft.form()),
    { onReply: (reply) => this.tellSent(reply), onError: () => this.tellSent() },
  );

  constructor() {
    addBreadcrumb();
    asksBeforeLeaving(() => !this.isDone && this.draft.isChanged);
    void this.draft.loaded.run();
  }

  /** The fault of a required field. */
  protected faultOf(content: { length: number } | null): string | undefined {
    const isRefused = this.marksEmpty() && !content?.length;
    return isRefused ? this.text('txt_EnterRequiredDetails') : undefined;
  }

  protected createReport(): void {
    const failure = this.text('txt_FailedCreateReport');
    this.change(() => this.service.setScheduleReport(this.draft.form()), failure);
  }

  protected updateReport(id: Id): void {
    if (!this.draft.hasStoredReport()) return;
    this.change(() => this.service.updateReport(id, this.draft.form()), 'Failed to update report.');
  }

  protected async deleteReport(id: Id): Promise<void> {
    const agreed = await this.alerts.confirm({
      header: `${this.text('lbl_DeleteReport')}!`,
      message: this.text('txt_DeleteReport'),
      ok: this.text('lbl_Delete'),
      backdropDismiss: false,
    });
    if (agreed) this.change(() => this.service.deleteReport(id), 'Failed to delete report.');
  }

  /** The form is only ever opened from the list. */
  protected navigateToReportsList(): void {
    this.navigator.back();
  }

  private change(...change: Change): void {
    this.marksEmpty.set(true);
    if (!this.isDone) void this.sendChange(...change);
  }

  private finish(reply: ReportChangeReply, failure: string): void {
    const { Result, Error, CustomAlert, Message } = reply;
    this.isDone = Result !== 'fail' && !Error && !hasCode(reply, ResponseCode.FAIL);
    if (this.isDone) this.navigateToReportsList();
    else void this.alerts.showError(CustomAlert || Error?.Message || Message || failure);
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
