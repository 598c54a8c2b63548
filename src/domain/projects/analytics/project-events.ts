import { AnalyticsActionName } from '../../../core/constants/analytics/analytics-actions';
import {
  MyProjectAnalyticsEvent,
  ProjectAnalyticsEvent,
} from '../../../core/constants/analytics/analytics-events';
import { AnalyticsLabel } from '../../../core/constants/analytics/analytics-labels';
import {
  AnalyticsCategory,
  AnalyticsScreenCode,
} from '../../../core/constants/analytics/analytics-screens';
import { NotificationView } from '../../../core/constants/notification-codes';

/** How the analytics reports know an event. */
export interface EventNames {
  screen: string;
  category: AnalyticsCategory;
  action: string;
  label: string;
}

type Names = Readonly<Record<string, string>>;
const screens: Names = AnalyticsScreenCode;
const actions: Names = AnalyticsActionName;
const labels: Names = AnalyticsLabel;

/** Event names of the organisation's own projects without "MY_PROJECT_", and of the marketplace without "PROJECT_". */
const ownDeeds = deedsByKey(MyProjectAnalyticsEvent, 'MY_PROJECT_');
const marketplaceDeeds = deedsByKey(ProjectAnalyticsEvent, 'PROJECT_');

/** From which screen several files are shared at once. */
const bulkShares: Names = { GALLERY_BULK_SHARE: 'PROJECTGALLERY', FILES_BULK_SHARE: 'FILES' };

/** The names of an event by its key; none for keys that aren't reported. */
export function eventNames(key: string, isProspect: boolean): EventNames | undefined {
  const marketplaceDeed = marketplaceDeeds.get(key);
  if (marketplaceDeed) return inMarketplace(marketplaceDeed);
  const ownDeed = ownDeeds.get(key);
  if (ownDeed) return isProspect ? ofProspect(ownDeed) : ofUser(ownDeed);
  return key === NotificationView.ALERT_VIEW || key === NotificationView.ANNOUNCEMENTS_VIEW
    ? ofNotices(key)
    : undefined;
}

// The constant tables are the reports' own: their names follow a pattern, with a few that don't.

function inMarketplace(deed: string): EventNames {
  const odd: Names = { SCROLLTOP: 'SCROLLTOTOP', SHAREEMAIL_SUCCESS: 'SHAREEMAIL_SCUCCESS' };
  const name = odd[deed] ?? deed;
  return {
    screen: screens[`PROJECT_${name}`]!,
    category: AnalyticsCategory.NORVALE_PROJECTS,
    action: actions[`PROJECTS_${name}`]!,
    label: marketplaceLabel(deed),
  };
}

function ofProspect(deed: string): EventNames {
  const name = deed === 'SCROLLTOP' ? 'SCROLLTOTOP' : deed;
  const share = bulkShares[deed];
  return {
    screen: screens[`PROSPECT_PROJECT_${share ?? name}`]!,
    category: AnalyticsCategory.PROSPECT_PROJECTS,
    action: actions[share ? `PROSPECT_PROJECT_${deed}` : `PROSPECT_PROJECTS_${name}`]!,
    label: deed === 'LIST' ? AnalyticsLabel.LIST_MY_PROJECT : marketplaceLabel(deed),
  };
}

function ofUser(deed: string): EventNames {
  const share = bulkShares[deed];
  return {
    screen: screens[`MY_PROJECT_${share ?? deed}`]!,
    category: AnalyticsCategory.MY_PROJECTS,
    action: actions[`MY_PROJECT_${deed}`]!,
    label: share ? labels[`PROJECT_${deed}`]! : labels[`${deed}_MY_PROJECT`]!,
  };
}

function ofNotices(view: 'ALERT_VIEW' | 'ANNOUNCEMENTS_VIEW'): EventNames {
  return {
    screen: AnalyticsScreenCode[`NOTIFICATIONS_${view}`],
    category: AnalyticsCategory.NOTIFICATIONS,
    action: AnalyticsActionName[`NOTIFICATIONS_${view}`],
    label: AnalyticsLabel[`${view}_NOTIFICATIONS`],
  };
}

function marketplaceLabel(deed: string): string {
  if (deed === 'SCROLLTOP') return AnalyticsLabel.SCROLLTOTOP_PROJECT;
  if (deed === 'SHAREEMAIL_SUCCESS') return AnalyticsLabel.SHAREEMAIL_PROJECT_SCUCCESS;
  return labels[deed in bulkShares ? `PROJECT_${deed}` : `${deed}_PROJECT`]!;
}

function deedsByKey(keys: Names, prefix: string): ReadonlyMap<string, string> {
  return new Map(Object.entries(keys).map(([name, key]) => [key, name.slice(prefix.length)]));
}
