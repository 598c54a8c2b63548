import { AnalyticsActionName } from '#core/constants/analytics/analytics-actions';
import {
  MyProjectAnalyticsEvent,
  ProjectAnalyticsEvent,
} from '#core/constants/analytics/analytics-events';
import { AnalyticsLabel } from '#core/constants/analytics/analytics-labels';
import {
  AnalyticsCategory,
  AnalyticsScreenCode,
} from '#core/constants/analytics/analytics-screens';
import { NotificationView } from '#core/constants/notification-codes';

/** The names of an event in the analytics reports. */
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
const ownActions = actionsByKey(MyProjectAnalyticsEvent, 'MY_PROJECT_');
const marketplaceActions = actionsByKey(ProjectAnalyticsEvent, 'PROJECT_');

/** From which screen several files are shared at once. */
const bulkShares: Names = { GALLERY_BULK_SHARE: 'PROJECTGALLERY', FILES_BULK_SHARE: 'FILES' };

/** The names of an event by its key; none for keys that aren't reported. */
export function eventNames(key: string, isProspect: boolean): EventNames | undefined {
  const marketplaceAction = marketplaceActions.get(key);
  if (marketplaceAction) return inMarketplace(marketplaceAction);
  const ownAction = ownActions.get(key);
  if (ownAction) return isProspect ? ofProspect(ownAction) : ofUser(ownAction);
  return key === NotificationView.ALERT_VIEW || key === NotificationView.ANNOUNCEMENTS_VIEW
    ? ofNotices(key)
    : undefined;
}

// The constant tables are the reports' own: their names follow a pattern, with a few that don't.

function inMarketplace(action: string): EventNames {
  const odd: Names = { SCROLLTOP: 'SCROLLTOTOP', SHAREEMAIL_SUCCESS: 'SHAREEMAIL_SCUCCESS' };
  const name = odd[action] ?? action;
  return {
    screen: screens[`PROJECT_${name}`]!,
    category: AnalyticsCategory.NORVALE_PROJECTS,
    action: actions[`PROJECTS_${name}`]!,
    label: marketplaceLabel(action),
  };
}

function ofProspect(action: string): EventNames {
  const name = action === 'SCROLLTOP' ? 'SCROLLTOTOP' : action;
  const share = bulkShares[action];
  return {
    screen: screens[`PROSPECT_PROJECT_${share ?? name}`]!,
    category: AnalyticsCategory.PROSPECT_PROJECTS,
    action: actions[share ? `PROSPECT_PROJECT_${action}` : `PROSPECT_PROJECTS_${name}`]!,
    label: action === 'LIST' ? AnalyticsLabel.LIST_MY_PROJECT : marketplaceLabel(action),
  };
}

function ofUser(action: string): EventNames {
  const share = bulkShares[action];
  return {
    screen: screens[`MY_PROJECT_${share ?? action}`]!,
    category: AnalyticsCategory.MY_PROJECTS,
    action: actions[`MY_PROJECT_${action}`]!,
    label: share ? labels[`PROJECT_${action}`]! : labels[`${action}_MY_PROJECT`]!,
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

function marketplaceLabel(action: string): string {
  if (action === 'SCROLLTOP') return AnalyticsLabel.SCROLLTOTOP_PROJECT;
  if (action === 'SHAREEMAIL_SUCCESS') return AnalyticsLabel.SHAREEMAIL_PROJECT_SCUCCESS;
  return labels[action in bulkShares ? `PROJECT_${action}` : `${action}_PROJECT`]!;
}

function actionsByKey(keys: Names, prefix: string): ReadonlyMap<string, string> {
  return new Map(Object.entries(keys).map(([name, key]) => [key, name.slice(prefix.length)]));
}
