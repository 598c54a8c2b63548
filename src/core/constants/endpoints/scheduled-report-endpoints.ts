/** Endpoints of scheduled reports. */
export const ScheduledReportEndpoints = {
  ENDPOINT_GET_SCHEDULED_REPORTS: 'getscheduledreportlist',
  ENDPOINT_GET_SCHEDULED_REPORT: 'getscheduledreport',
  ENDPOINT_GET_REPORT_TYPE_LIST: 'getreporttypelist',
  ENDPOINT_GET_PROPERTY_DATA: 'propertydata',
  ENDPOINT_GET_PROPERTY_DATES: 'propertydates',
  ENDPOINT_SCHEDULED_REPORT_SAVE: 'schedulereportsave',
  ENDPOINT_SCHEDULED_REPORT_DELETE: 'schedulereportdelete',
  ENDPOINT_SCHEDULED_REPORT_SEND: 'schedulereportsendnow',
  ENDPOINT_SCHEDULED_REPORT_DYNAMIC: 'schedulereportsendnowdyanamic',
  ENDPOINT_SCHEDULED_REPORTS_REPORTING_PERIOD: 'getreportingperiodlist',
} as const;
export type ScheduledReportEndpoints =
  (typeof ScheduledReportEndpoints)[keyof typeof ScheduledReportEndpoints];
