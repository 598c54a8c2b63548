/** Endpoints of sign-in, account and dictionaries, each under its own name. */
export const AuthEndpointNames = {
  authenticate: 'authenticate',
  IsProspectModeEnabled: 'IsProspectModeEnabled',
  passwordreset: 'passwordreset',
  signup: 'signup',
  ChangePassword: 'ChangePassword',
  ResetPassword: 'ResetPassword',
  Confirm2FA: 'Confirm2FA',
  Validate2FA: 'Validate2FA',
  UploadProfilePhoto: 'UploadProfilePhoto',
  GetEmailSettings: 'GetEmailSettings',
  SetEmailSettings: 'SetEmailSettings',
  GetNotificationSettings: 'GetNotificationSettings',
  SetNotificationSettings: 'SetNotificationSettings',
  authenticatejwt: 'authenticatejwt',
  AppSettingsLocale: 'AppSettingsLocale',
  LoginLocale: 'LoginLocale',
} as const;
export type AuthEndpointNames = (typeof AuthEndpointNames)[keyof typeof AuthEndpointNames];

/** Endpoints that send the device's push token. */
export const PushTokenEndpoints = {
  ENDPOINT_REGISTER: 'RegisterFirebaseToken',
  ENDPOINT_DEREGISTER: 'UnRegisterFirebaseToken',
} as const;
export type PushTokenEndpoints = (typeof PushTokenEndpoints)[keyof typeof PushTokenEndpoints];

/** Endpoints of the settings sync. */
export const SyncEndpoints = {
  ENDPOINT_SYNC_SETTINGS: 'SyncSettings',
  ENDPOINT_SYNC_PROPERTY_SETTINGS: 'SyncPropertySettings',
} as const;
export type SyncEndpoints = (typeof SyncEndpoints)[keyof typeof SyncEndpoints];
