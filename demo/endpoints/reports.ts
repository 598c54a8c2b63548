import { signedIn } from '../contract/endpoint';
import { type BodyOf, id, nullable, number, oneOf, optional, text } from '../contract/kinds';
import { nextSending, type Report, REPORT_TYPES } from '../records/reports';

const reportForm = {
  ReportName: nullable(text),
  ReportPreferredSlot: optional(number),
  ReportPrjId: text,
  ReportReportingPeriod: optional(text),
  ReportTypeId: optional(id),
  Frequency: oneOf(0, 1, 2),
  IsActive: oneOf(0, 1),
  Data: oneOf(1, 2),
};
type ReportForm = BodyOf<typeof reportForm>;

const GONE = 'This report no longer exists.';
const SUCCESS = { Result: 'success' };
const SENT = { Message: 'The report was sent.' };
const fail = (CustomAlert: string) => ({ Result: 'fail', CustomAlert });

/** What a report lacks before it can be put together. */
function lackOf({ ReportTypeId, ReportPrjId }: ReportForm): string | undefined {
  if (!ReportTypeId) return 'Type missing';
  return ReportPrjId ? undefined : 'Project missing';
}

const reportOf = (form: ReportForm): Omit<Report, 'id'> => ({
  name: form.ReportName ?? '',
  type: form.ReportTypeId ?? '',
  active: form.IsActive === 1,
  period: Number(form.ReportReportingPeriod ?? 1),
  frequency: form.Frequency,
  slot: form.ReportPreferredSlot ?? -1,
  scope: form.Data,
  projects: form.ReportPrjId.split(','),
});

/** Scheduled reports. None is really sent. */
export const reports = {
  getscheduledreportlist: signedIn({}, (_, { world, session }) => ({
    ListReports: world.reportsOf(session).all.map((report) => ({
      reportId: report.id,
      reportName: report.name,
      isActive: report.active,
      activeDetails: report.active ? nextSending(report) : '',
    })),
  })),
  getscheduledreport: signedIn({ scheduleReportId: id }, (body, { world, session }) => {
    const report = world.reportsOf(session).find(body.scheduleReportId);
    if (!report) return { Code: '1', Message: GONE };
    const ScheduleReportConfig = {
      ReportingFrequency: report.period,
      Frequency: report.frequency,
      PreferredSlot: report.slot,
      Data: report.scope,
      ProjectList: report.projects,
    };
    const { name: ReportName, type: ReportTypeId, active: IsActive } = report;
    return { Report: { ReportName, ReportTypeId, IsActive, ScheduleReportConfig } };
  }),
  getreporttypelist: signedIn({}, () => ({ ListReportType: REPORT_TYPES })),
  propertydates: signedIn({}, (_, { world, session }) => ({
    ListPropertyUpdate: world
      .projectsOf(session.organisation)
      .map((project) => ({ Id: project.id, Name: project.name })),
  })),
  schedulereportsave: signedIn({ ...reportForm, Id: optional(id) }, (form, { world, session }) => {
    const lack = form.ReportName?.trim() ? lackOf(form) : 'Name missing';
    if (lack) return fail(lack);
    const stored = form.Id && world.reportsOf(session).find(form.Id);
    if (stored) Object.assign(stored, reportOf(form));
    else if (form.Id) return fail(GONE);
    else world.reportsOf(session).add(reportOf(form));
    return SUCCESS;
  }),
  schedulereportdelete: signedIn({ scheduleReportId: id }, (body, { world, session }) => {
    const own = world.reportsOf(session);
    const report = own.find(body.scheduleReportId);
    own.all = own.all.filter((other) => other !== report);
    return report ? SUCCESS : fail(GONE);
  }),
  schedulereportsendnow: signedIn({ scheduleReportId: id }, (body, { world, session }) =>
    world.reportsOf(session).find(body.scheduleReportId) ? SENT : { Code: '1', Message: GONE },
  ),
  schedulereportsendnowdyanamic: signedIn(reportForm, (form) => {
    const Message = lackOf(form);
    return Message ? { Code: '1', Message } : SENT;
  }),
};
