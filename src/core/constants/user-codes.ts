/** The signed-in user's role. */
export const UserRole = {
  MANAGER: 1,
  SALES_REP: 2,
} as const;
export type UserRole = (typeof UserRole)[keyof typeof UserRole];

/** Kinds of users; the app itself sets only `Prospect`. */
export const UserType = {
  InternalUser: 1,
  InternalExternalUser: 2,
  ExternalUser: 3,
  Prospect: 4,
  NetworkInApp: 5,
} as const;
export type UserType = (typeof UserType)[keyof typeof UserType];

/** Language ids. */
export const Language = {
  English: 0,
  Chinese: 1,
  Thai: 2,
  Indonesian: 3,
  Japanese: 4,
  Vietname: 5,
} as const;
export type Language = (typeof Language)[keyof typeof Language];

/** How a two-factor code is submitted. */
export const TwoFactorMode = {
  Confirm: 0,
  Validate: 1,
} as const;
export type TwoFactorMode = (typeof TwoFactorMode)[keyof typeof TwoFactorMode];

/** Buttons of the two-factor set-up. */
export const TwoFactorClick = {
  iOSClick: 0,
  AndroidClick: 1,
  QRClick: 2,
  CopyClick: 3,
} as const;
export type TwoFactorClick = (typeof TwoFactorClick)[keyof typeof TwoFactorClick];

/** Store ids of the authenticator app. */
export const AuthenticatorAppId = {
  Android: 'com.google.android.apps.authenticator2',
  IOS: 'google-authenticator/id388497605',
} as const;
export type AuthenticatorAppId = (typeof AuthenticatorAppId)[keyof typeof AuthenticatorAppId];

/** Values of the sign-in stream. */
export const LoginEvent = {
  LOGIN: 1,
  LOGOUT: 0,
} as const;
export type LoginEvent = (typeof LoginEvent)[keyof typeof LoginEvent];

/** Whether an agent goes online or offline. */
export const CheckInKind = {
  IN: 1,
  OUT: 0,
} as const;
export type CheckInKind = (typeof CheckInKind)[keyof typeof CheckInKind];
