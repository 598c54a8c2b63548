import type { Id } from './id';
import type { ServiceResponse } from './service-response';

/** An alert, announcement or push message. */
export interface Notice {
  Id?: Id;
  Message?: string;
  FirstLevelGrouping?: Id;
  SecondLevelGrouping?: Id;
  /** A `DeepLinkRoute`. */
  Route?: string;
  /** Text such as {'LeadId':'…'}. */
  RouteParam?: string;
  /** Push messages have this in place of `Route`. */
  DeepLink?: string;
  /** And this in place of `RouteParam`. */
  DeepLinkParam?: string;
  MessageType?: Id;
  CreateDateTime?: string;
  /** The creation time as text. */
  CreateDateTimeString?: string;
  PropertyId?: Id;
  PropertyName?: string;
  /** 1 for a notice of today. */
  AppDisplayGrouping?: number;
  wasRead?: boolean;
}

/** A notice with the name of its kind. */
export interface NamedNotice extends Notice {
  secondLevelName: string;
}

/** A page of notices, and how many are unread. */
export interface AnnouncementsReply extends ServiceResponse {
  PushMessages?: Notice[] | null;
  TotalUnReadAlert?: number;
  TotalUnReadAnnouncement?: number;
  UnReadAlertToday?: number;
  UnReadAlertEarlier?: number;
  UnReadAnnouncementToday?: number;
  UnReadAnnouncementEarlier?: number;
}
