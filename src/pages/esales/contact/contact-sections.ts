import { ContactTab } from '#core/constants/project-codes';
import type { ServiceResponse } from '#core/models/service-response';
import type { Translate } from '#core/models/translate';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import type { TabButton } from '#shared/ui/tab-buttons/tab-buttons.component';

/** A contact person for a project. */
export interface ProjectContact {
  LogoUrl?: string | null;
  /** A picture that replaces the text. */
  ContactImgUrl?: string | null;
  /** Markup. */
  ContactHtml?: string | null;
  /** Markup: the agents' commission. */
  CommissionHtml?: string | null;
}

export interface ContactReply extends ServiceResponse {
  ContactInfo?: ProjectContact | null;
  /** The people behind a project of the marketplace. */
  ContactInfoMarketplace?: readonly ProjectContact[] | null;
}

/** What the contacts page shows. */
export interface ContactSections {
  /** Those with a picture or a text. */
  contacts: readonly ProjectContact[];
  /** Those with commission terms. */
  commissions: readonly ProjectContact[];
  tabData: readonly TabButton[];
  /** The section that shows first. */
  first: ContactTab;
}

/** Another developer's project, of which the organisation has no record, may have several contacts. */
export function isMultiContacts(project: ProjectRecord): boolean | undefined {
  return project.isMarketplace && !project.TrackPropertyId;
}

/** Sorts a reply into sections; one with anything in it has a tab. */
export function contactSections(
  { ContactInfo, ContactInfoMarketplace }: ContactReply,
  hasSeveral: boolean,
  translate: Translate,
): ContactSections {
  const own = ContactInfo ? [ContactInfo] : [];
  const contactData = hasSeveral ? (ContactInfoMarketplace ?? []) : own;
  const contacts = contactData.filter(hasContact);
  const commissions = contactData.filter(hasCommission);
  const tabs = [
    ...(contacts.length ? [{ key: ContactTab.CONTACTS, value: 'lbl_Contacts' }] : []),
    ...(commissions.length ? [{ key: ContactTab.COMMISSION, value: 'lbl_Commission' }] : []),
  ];
  return {
    contacts,
    commissions,
    tabData: tabs.map(({ key, value }, i) => ({ key, value: translate(value), selected: !i })),
    first: tabs[0]?.key ?? ContactTab.CONTACTS,
  };
}

function hasContact({ ContactImgUrl, ContactHtml }: ProjectContact): boolean {
  return !!(ContactImgUrl || ContactHtml);
}

function hasCommission({ CommissionHtml }: ProjectContact): boolean {
  return !!CommissionHtml;
}
