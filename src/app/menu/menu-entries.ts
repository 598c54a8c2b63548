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
  routerLink: '/notifications',
  icon: 'owicon-notification-o',
  gaType: 'notifications',
};

type Row = [shown: unknown, name: string, routerLink: string, icon: string, gaType: string];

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
    [true, projects, '/project-list', 'owicon-condo', 'project-list'],
    [settings.SgCoBroke, 'lbl_MarketPlace', '/marketplace', 'owicon-norvale', 'marketplace'],
    [settings.ShowCRM && settings.ViewLeads, CRM || 'lbl_Leads', '/lead-management', 'owicon-user-o', 'lead-management'],
    [settings.EnableDashboard, 'lbl_Dashboard', '/home', 'owicon-graph-o', 'home'],
    [settings.ShowReportSchedule, 'lbl_ScheduledReports', '/schedule-reports', 'owicon-detail', 'schedule-reports'],
    [settings.GeneralFiles && settings.IsMAgency, 'lbl_GeneralFiles', '/general-files', 'owicon-document', 'general-files'],
    [settings.ShowApprovals, 'lbl_Approval', '/approval', 'owicon-ok-circled-o', 'approval'],
    [settings.ViewTransactions, 'lbl_Transactions', '/my-transaction', 'owicon-overview', 'transaction'],
    [settings.EnableIntercom && isDeviceApp, HELP || 'lbl_helpText', HELP_LINK, 'owicon-help-o', ''],
    [true, 'lbl_Settings', '/settings', 'owicon-cog-o', 'settings'],
  ];
  return rows
    .filter(([shown]) => shown)
    .map(([, name, routerLink, icon, gaType]) => ({ name, routerLink, icon, gaType }));
}
