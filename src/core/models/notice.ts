import type { Id } from './id';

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
  PropertyId?: Id;
}
