import type { TwoFactorMode } from '#core/constants/user-codes';
import type { OrgOption } from '#core/models/org-option';
import type { OrgSettings } from '#core/models/org-settings';
import type { ServiceResponse } from '#core/models/service-response';
import type { NotificationSettings, TwoFactorConfig } from '#core/models/user-record';

/** The reply to a sign-in. */
export interface SignInResult extends ServiceResponse {
  /** Replaces the password in every later request. */
  Token?: string;
  Setting?: OrgSettings;
  TwoFactorConfig?: TwoFactorConfig;
  /** All organisations of the user. */
  Custom?: OrgOption[];
  Language?: number;
  /** Who signed in; only after a sign-in by token. */
  UserName?: string;
  OrgName?: string;
}

/** What a prospective buyer signs in with: a kind and an organisation. */
export interface ProspectSignIn {
  UserType: number;
  UserName: string;
  Password: string;
  OrgName: string;
}

/** Whether an organisation lets prospective buyers in, and in which language. */
export interface ProspectModeReply extends ServiceResponse {
  Value?: boolean;
  Language?: number;
}

/** The reply to a forgotten password; it may ask for the organisation. */
export interface PasswordResetReply extends ServiceResponse {
  OrgNames?: OrgOption[];
}

/** The reply to a new password, with the token that replaces the old one. */
export interface PasswordChangeReply extends ServiceResponse {
  Token?: string;
}

/** A two-factor code and what it is for. */
export interface OtpSubmission {
  type: TwoFactorMode;
  Pin: string;
}

/** The user's e-mail settings; the service may have more than the signature. */
export interface EmailSetting {
  Signature?: string;
}

export interface EmailSettingsReply extends ServiceResponse {
  EmailSetting?: EmailSetting;
}

export type NotificationSettingsReply = ServiceResponse & NotificationSettings;
