import { ProjectDetailSection } from '#core/constants/project-codes';
import { RoutePaths } from '#core/constants/route-paths';
import { ownWords } from '#core/functions/own-words';
import type { OrgSettings } from '#core/models/org-settings';
import type { ProjectRecord } from '#domain/projects/records/project-record';

/** A link to another page of the project. */
export interface QuickLink {
  key: ProjectDetailSection;
  /** The text under the icon: a translation key or the organisation's own word. */
  value: string;
  icon: string;
  /** With a placeholder for the project's id where the page needs it. */
  route: string;
}

type Row = [shown: unknown, key: ProjectDetailSection, value: string, icon: string, route: string];

/** The pages that a user may open from a project's page. */
export function quickLinks(
  project: ProjectRecord,
  organisation: OrgSettings,
  isProspect: boolean,
): QuickLink[] {
  const words = ownWords(organisation);
  const { MenuSettings: menu, EnableBallotSearchInBooking: hasBallots } =
    project.SettingJsonObj?.[0] ?? {};
  const signIn = isProspect ? 'lbl_SelfRegister' : words.ESIGNIN || 'lbl_ESignIn';
  const { SITE_STACK_PLAN, UNITS, FLOOR_PLAN, FILES, CONTACTS, BALLOT, ESIGNIN } =
    ProjectDetailSection;
  // prettier-ignore
  const rows: Row[] = [
    [!menu?.HideSP, SITE_STACK_PLAN, words.SITE_STACK_PLANS || 'lbl_SiteAndStack', 'owicon-building', RoutePaths.SITE_STACK_PLAN],
    [!menu?.HideUnits, UNITS, words.UNITS || 'lbl_Units', 'owicon-total-units', RoutePaths.UNIT_LISTING],
    [!menu?.HideFP, FLOOR_PLAN, words.FLOOR_PLANS || 'lbl_FloorPlans', 'owicon-floorplan', RoutePaths.FLOOR_PLAN],
    [!menu?.HideFl, FILES, words.FILES || 'lbl_Files', 'owicon-document', RoutePaths.FILES],
    [!menu?.HideCont, CONTACTS, words.CONTACTS || 'lbl_Contacts', 'owicon-phone-o', RoutePaths.CONTACTS],
    // Projects without menu settings have neither of these.
    [menu && hasBallots && organisation.EnableBallot, BALLOT, 'lbl_Ballots', 'owicon-ticket', RoutePaths.BALLOTS],
    [menu && (project.showESignIn || isProspect), ESIGNIN, signIn, 'owicon-impression', `${RoutePaths.E_SIGNIN_FORM}/:id`],
  ];
  return rows
    .filter(([shown]) => shown)
    .map(([, key, value, icon, route]) => ({ key, value, icon, route }));
}
