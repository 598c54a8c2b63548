import type { OrgSettings } from '#core/models/org-settings';

/** The organisation's own words for menu entries and for the sections of a project. */
export type OwnWords = Partial<
  Record<
    | 'CRM'
    | 'HELP'
    | 'CHECKIN'
    | 'CHECKOUT'
    | 'SITE_STACK_PLANS'
    | 'UNITS'
    | 'FLOOR_PLANS'
    | 'FILES'
    | 'CONTACTS'
    | 'ESIGNIN',
    string
  >
>;

/** None when the setting can't be read. */
export function ownWords({ MenuTranslation }: OrgSettings): OwnWords {
  try {
    return (JSON.parse(MenuTranslation || '{}') as OwnWords | null) ?? {};
  } catch {
    return {};
  }
}
