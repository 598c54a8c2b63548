import type { Id } from './id';

/** An alert, announcement or push message. */
export interface Notice {
  Id?: Id;
  Message?: string;
  FirstLevelGrouping?: Id;
  SecondLevelGrouping?: Id;
  /** A `DeepLinkRoute`. */
  Route?: string;
  DeepLink?: string;
  /** Text such as {'LeadId':'…'}. */
  RouteParam?: string;
  DeepLinkParam?: string;
  MessageType?: Id;
  CreateDateTime?: string;
  PropertyId?: Id;
}
