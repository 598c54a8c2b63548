import type { OrgSettings } from '#core/models/org-settings';
import type { UserRecord } from '#core/models/user-record';

const countryOfRegion: Readonly<Record<string, string>> = {
  0: 'Singapore',
  1: 'Malaysia',
  62: 'Indonesia',
  66: 'Thailand',
  84: 'Vietnam',
  95: 'Myanmar',
};

/** What the chat's help desk learns about a user. */
export function chatFacts(user: UserRecord, organisation: OrgSettings): Record<string, string> {
  return {
    email: user.UserName ?? '',
    Organization_Name: user.OrgName,
    Organization_Location: countryOfRegion[organisation.Region ?? ''] ?? '',
    Organization_Type: organisation.IsMAgency ? 'Agency' : 'Developer',
    App_Version: user.Ver,
  };
}
