import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { firstValueFrom, timer } from 'rxjs';
import { answered } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { reportFormLink } from '#domain/reports/report-links';
import { ReportService, type ScheduledReportSummary } from '#domain/reports/report.service';
import { sentReportAlert } from '#domain/reports/sent-report-alert';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load, type Load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { send } from '#shared/page/send';
import { whileShown } from '#shared/page/while-shown';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';

/** Milliseconds that the service needs to apply the form's changes. */
const PAUSE_AFTER_FORM = 400;

/** The user's scheduled reports, to edit and to have sent at once. */
@Component({
  selector: 'app-schedule-reports',
  imports: [
    PAGE_FRAME,
    IonButton,
    IonButtons,
    IonMenuButton,
    LoadFailureComponent,
    NvZeroStateComponent,
  ],
  templateUrl: './schedule-reports.page.html',
  styleUrl: './schedule-reports.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScheduleReportsPage {
  private readonly service = inject(ReportService);
  private readonly navigator = pageNavigator();
  private readonly tellSent = sentReportAlert();

  protected readonly reports: Load<ScheduledReportSummary[]> = load(() => this.getReports(), {
    loader: true,
  });
  protected readonly showsZeroState = computed(
    () => this.reports.status() === 'resolved' && !this.reports.value()?.length,
  );
  protected readonly sendReportNow = send((id: Id) => this.service.sendReportNow(id), {
    onReply: (reply) => this.tellSent(reply),
  });

  constructor() {
    addBreadcrumb('lbl_ScheduledReports');
    whileShown(() => void this.reports.run());
  }

  protected editReport(selectedReportId: Id): void {
    void this.navigator.open(reportFormLink, { selectedReportId });
  }

  protected createNewReport(): void {
    void this.navigator.open(reportFormLink, {});
  }

  private async getReports(): Promise<ScheduledReportSummary[]> {
    const shown = this.reports.value();
    if (shown) await firstValueFrom(timer(PAUSE_AFTER_FORM));
    return (
      answered(await this.service.getScheduledReports(), 'ListReports').ListReports ?? shown ?? []
    );
  }
}
