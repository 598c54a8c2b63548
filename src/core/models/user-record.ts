import type { DeviceOs, DeviceType } from '#core/constants/device-codes';
import type { UserRole, UserType } from '#core/constants/user-codes';
import type { Id } from './id';

/** The signed-in user, laid over the body of every request. */
export interface UserRecord {
  /** Sign-in name; a prospect has none. */
  UserName?: string;
  /** The sign-in token, never the typed password. */
  Password?: string;
  OrgName: string;
  OrgDisplayName?: string;
  /** The device's unique id. */
  Identifier: string;
  DeviceType: DeviceType;
  DeviceOs: DeviceOs;
  Ver: string;
  /** Id of the user's language; the agent portal may name it in its own way. */
  Language: Id;
  /** Set for prospects only. */
  UserType?: UserType;
  Role?: UserRole;
  IsManager?: boolean;
}

/** The user as colleagues see them. */
export interface UserProfile {
  Id: Id;
  FullName: string;
  ShortName?: string;
  ProfilePic?: string;
  IsOnline?: boolean;
}

/** What an authenticator app needs to know for a second factor. */
export interface TwoFactorConfig {
  AccountName: string;
  AuthenticationManualCode: string;
  /** Address of the code to scan. */
  AuthenticationBarCodeImage?: string;
  KeyType?: string;
}

/** Which notices reach the user by push. */
export interface NotificationSettings {
  DisableAlerts: boolean;
  DisableAnnouncements: boolean;
  /** Ids of the projects that stay silent; empty: none. */
  Property: Id[];
}
