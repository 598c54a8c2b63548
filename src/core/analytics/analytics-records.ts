import type { AnalyticsEvent } from '#core/models/analytics-event';

/** Where an organisation sells, by its `Region` setting. */
const regionNames: Readonly<Record<string, string>> = {
  0: 'Singapore',
  1: 'Malaysia',
  2: 'India',
  66: 'Thailand',
  61: 'Australia',
  855: 'Cambodia',
  62: 'Indonesia',
  84: 'Vietnam',
  9: 'USA',
};

/** Who reports an event, and from which app. */
export interface AnalyticsSender {
  clientId: string;
  userId: number | string;
  orgName: string;
  appVersion: string;
}

/** A hash of a text, the same each time; an empty text stays as it is. */
export function textHash(text: string): number | string {
  if (!text) return text;
  let hash = 0;
  for (let i = 0; i < text.length; i++) hash = (Math.imul(hash, 31) + text.charCodeAt(i)) | 0;
  return Math.abs(hash);
}

/** The four records by which an event reaches analytics, in their order. */
export function analyticsRecords(event: AnalyticsEvent, sender: AnalyticsSender): object[] {
  const screen = screenRecord(event, sender);
  const action = {
    ...screen,
    appEventCategory: event.appEventCategory,
    appEventAction: event.appEventAction,
    appEventLabel: event.appEventLabel,
    appEventValue: event.appEventValue ?? 0,
  };
  return [screen, { event: 'AppScreenView' }, action, { event: 'UserActionEvent' }];
}

function screenRecord(event: AnalyticsEvent, sender: AnalyticsSender): object {
  const orgLocation = regionNames[String(event.orgRegionSetting)] ?? '';
  return {
    ...sender,
    orgLocation,
    orgType: '',
    appName: sender.orgName,
    appID: '',
    screenName: event.screenName,
    screenPath: event.screenPath,
    ul: 'en',
    additionalInformation: event.additionalInformation ?? '',
    additionalInformation2: event.additionalInformation2 ?? '',
    dataObject: { ...projectFacts(event.propSelected, orgLocation), source: event.source },
    userType: event.userType || 'Internal',
  };
}

function projectFacts(project: AnalyticsEvent['propSelected'], orgLocation: string): object {
  const abroad = !!project && !!orgLocation && project.Country !== orgLocation;
  return {
    propertyId: project?.Id ?? '',
    propertyLocation: project?.Country ?? '',
    propertyName: project?.Name ?? '',
    isOverseas: abroad ? 'Yes' : 'No',
  };
}
