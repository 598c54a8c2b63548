import type { ProjectSummary } from './project-media';

/** A screen view or user action as it is reported. */
export interface AnalyticsEvent {
  screenName: string;
  screenPath: string;
  appEventCategory: string;
  appEventAction: string;
  appEventLabel: string;
  appEventValue?: number;
  source: string;
  /** "Pelwick" or "In-App"; empty leaves the choice to the service. */
  userType?: string;
  propSelected?: ProjectSummary | null;
  additionalInformation?: string;
  additionalInformation2?: string;
  orgRegionSetting?: number | string;
}
