import type { OrgSettings } from '#core/models/org-settings';
import type { ServiceResponse } from '#core/models/service-response';
import type { LocaleSettings } from '#core/state/store-table';

/** The app dictionary and the organisation's settings lists, as they come after a sign-in. */
export type AppLocaleReply = ServiceResponse & LocaleSettings & { Settings?: OrgSettings };

/** What the app sends about its own state with a settings sync. */
export interface SettingsSyncRequest {
  /** The mark of the last sync, as the service gave it; null for everything. */
  LastDateSync: string | number | null;
  ListPropertyIds: (string | number)[];
  IsSyncPropertyList: boolean;
}
