import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ScheduledReportEndpoints as Endpoints } from '#core/constants/endpoints/scheduled-report-endpoints';
import { HttpService } from '#core/http/http.service';
import type { Id } from '#core/models/id';
import type { TimeRange } from '#core/models/locale-settings';
import type { ServiceResponse } from '#core/models/service-response';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import {
  reportBody,
  type ReportType,
  type ScheduledReport,
  type ScheduledReportForm,
} from './report-form';

/** A report as the list shows it. */
export interface ScheduledReportSummary {
  reportId: Id;
  reportName: string;
  isActive: boolean;
  /** When it is sent next. */
  activeDetails?: string;
}

/** The reply to a save, an update or a delete. */
export interface ReportChangeReply extends ServiceResponse {
  /** Why it failed, for the user. */
  CustomAlert?: string;
}

/** Reports that the service sends to the user by e-mail. */
@Injectable({ providedIn: 'root' })
export class ReportService {
  private readonly http = inject(HttpService);
  private readonly globals = inject(GlobalService);

  getScheduledReports(): Promise<
    ServiceResponse & { ListReports?: ScheduledReportSummary[] | null }
  > {
    return this.post(Endpoints.ENDPOINT_GET_SCHEDULED_REPORTS);
  }

  getScheduledReport(scheduleReportId: Id): Promise<{ Report?: ScheduledReport | null }> {
    return this.post(Endpoints.ENDPOINT_GET_SCHEDULED_REPORT, { scheduleReportId });
  }

  getReportTypeList(): Promise<{ ListReportType?: ReportType[] | null }> {
    return this.post(Endpoints.ENDPOINT_GET_REPORT_TYPE_LIST);
  }

  /** The projects that a report may cover. */
  getPropertyDates(): Promise<{ ListPropertyUpdate?: { Id: Id; Name: string }[] | null }> {
    return this.post(Endpoints.ENDPOINT_GET_PROPERTY_DATES);
  }

  /** The periods that a report may cover, as last synced. */
  asyncReportingPeriodList(): Promise<readonly TimeRange[]> {
    return this.globals.dbget(Stored.ReportTimeRange);
  }

  /** Saves a new report. */
  setScheduleReport(form: ScheduledReportForm): Promise<ReportChangeReply> {
    return this.post(Endpoints.ENDPOINT_SCHEDULED_REPORT_SAVE, reportBody(form));
  }

  updateReport(Id: Id, form: ScheduledReportForm): Promise<ReportChangeReply> {
    return this.post(Endpoints.ENDPOINT_SCHEDULED_REPORT_SAVE, { ...reportBody(form), Id });
  }

  deleteReport(scheduleReportId: Id): Promise<ReportChangeReply> {
    return this.post(Endpoints.ENDPOINT_SCHEDULED_REPORT_DELETE, { scheduleReportId });
  }

  /** Has a stored report sent at once. */
  sendReportNow(scheduleReportId: Id): Promise<ServiceResponse> {
    return this.post(Endpoints.ENDPOINT_SCHEDULED_REPORT_SEND, { scheduleReportId });
  }

  /** Has a report sent at once, without saving it. */
  sendReportDynamic(form: ScheduledReportForm): Promise<ServiceResponse> {
    return this.post(Endpoints.ENDPOINT_SCHEDULED_REPORT_DYNAMIC, reportBody(form));
  }

  private post<Reply>(endpoint: Endpoints, body?: object): Promise<Reply> {
    return firstValueFrom(this.http.scheduledReportRequest<Reply>(endpoint, body));
  }
}
