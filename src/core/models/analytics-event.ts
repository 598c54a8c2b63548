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
  /** "Pelwick" or "In-App"; reported as "Internal" when it is empty. */
  userType?: string;
  propSelected?: ProjectSummary | null;
  additionalInformation?: string;
  additionalInformation2?: string;
  orgRegionSetting?: number | string;
}
