import type { Id } from '#core/models/id';
import type { OrgSettings } from '#core/models/org-settings';
import type { ServiceResponse } from '#core/models/service-response';
import type { TwoFactorConfig } from '#core/models/user-record';
import type { LocaleSettings } from '#core/state/store-table';
import type { ProjectRecord } from '#domain/projects/records/project-record';

/** What is new since the last sync. What is absent has not changed. */
export interface SettingsSyncReply extends ServiceResponse {
  TwoFactorConfig?: TwoFactorConfig;
  LocaleSettings?: LocaleSettings;
  Setting?: OrgSettings;
  /** Kept projects that the user may no longer see. */
  ListPropertiesToRemove?: Id[];
  ListNewProperties?: ProjectRecord[];
  PasswordExpired?: boolean;
  /** The password expires soon. */
  PasswordWarning?: boolean;
  PasswordWarningMessage?: string;
}
