import { RoutePaths } from '#core/constants/route-paths';
import { ownWords } from '#core/functions/own-words';
import type { OrgSettings } from '#core/models/org-settings';

/** An entry of the app's menu. */
export interface MenuEntry {
  readonly name: string;
  /** The address that the entry opens. */
  readonly routerLink: string;
  readonly icon: string;
  /** What analytics calls a tap. */
  readonly gaType: string;
}

/** What decides which entries there are. */
export interface MenuReader {
  readonly isProspect: boolean;
  readonly isDeviceApp: boolean;
}

/** The entry without a page of its own: it opens the chat. */
export const HELP_LINK = `/${RoutePaths.HELP}`;

export const notificationEntry: MenuEntry = {
  name: 'lbl_Notifications',
  routerLink: `/${RoutePaths.NOTFICIATIONS_LIST}`,
  icon: 'owicon-notification-o',
  gaType: 'notifications',
};

type Row = [shown: unknown, name: string, route: string, icon: string, gaType: string];

/**
 * The entries that the organisation's switches give a reader, in their order. Names are text keys or the organisation's
 * own words.
 */
export function menuEntries(settings: OrgSettings, reader: MenuReader): MenuEntry[] {
  const { CRM, HELP } = ownWords(settings);
  const { isProspect, isDeviceApp } = reader;
  const projects = isProspect ? 'lbl_Projects' : 'lbl_MyProjects';
  // prettier-ignore
  const rows: Row[] = [
    [true, projects, RoutePaths.PROJECT_LIST, 'owicon-condo', 'project-list'],
    [settings.SgCoBroke, 'lbl_MarketPlace', RoutePaths.MARKETPLACE_LIST, 'owicon-norvale', 'marketplace'],
    [settings.ShowCRM && settings.ViewLeads, CRM || 'lbl_Leads', RoutePaths.LEAD_LIST, 'owicon-user-o', 'lead-management'],
    [settings.EnableDashboard, 'lbl_Dashboard', RoutePaths.DASHBOARD, 'owicon-graph-o', 'home'],
    [settings.ShowReportSchedule, 'lbl_ScheduledReports', RoutePaths.SCHEDULE_REPORTS_LIST, 'owicon-detail', 'schedule-reports'],
    [settings.GeneralFiles && settings.IsMAgency, 'lbl_GeneralFiles', RoutePaths.GENERAL_FILES, 'owicon-document', 'general-files'],
    [settings.ShowApprovals, 'lbl_Approval', RoutePaths.APPROVAL, 'owicon-ok-circled-o', 'approval'],
    [settings.ViewTransactions, 'lbl_Transactions', RoutePaths.MY_TRANSACTION, 'owicon-overview', 'transaction'],
    [settings.EnableIntercom && isDeviceApp, HELP || 'lbl_helpText', RoutePaths.HELP, 'owicon-help-o', ''],
    [true, 'lbl_Settings', RoutePaths.SETTINGS, 'owicon-cog-o', 'settings'],
  ];
  return rows
    .filter(([shown]) => shown)
    .map(([, name, route, icon, gaType]) => ({ name, routerLink: `/${route}`, icon, gaType }));
}
