import { RoutePaths } from '#core/constants/route-paths';
import type { LanguageEntry } from '#core/models/locale-settings';
import type { OrgOption } from '#core/models/org-option';
import { PageLink } from '#core/navigation/page-link';

/** A language; `checked` marks the one in use. */
export type LanguageOption = LanguageEntry & { readonly checked: boolean };
/** An organisation; `checked` marks the one in use. */
export type OrganisationChoice = OrgOption & { readonly checked: boolean };

export const languageLink = new PageLink<{ language: readonly LanguageOption[] }>(
  RoutePaths.SWITCH_LANGUAGE,
);
export const organisationLink = new PageLink<{ orgList: readonly OrganisationChoice[] }>(
  RoutePaths.SWITCH_ORGANISATION,
);
export const profileLink = new PageLink(RoutePaths.PROFILE);
export const changePasswordLink = new PageLink(RoutePaths.CHANGE_PASSWORD);
export const emailSignatureLink = new PageLink(RoutePaths.EMAIL_SIGNATURE);
