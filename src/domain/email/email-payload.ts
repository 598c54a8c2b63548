import { sameId } from '#core/functions/ids';
import { isEmail } from '#core/functions/validation';
import type { Id } from '#core/models/id';
import type { EmailNavigationState } from '#core/navigation/links';
import type { ProjectFile, ProjectRecord } from '#domain/projects/records/project-record';

/** What an e-mail needs to know of its project. */
export type EmailProject = Pick<ProjectRecord, 'Id' | 'ListFiles' | 'isMarketplace' | 'IsFeatured'>;

/** An e-mail as it is sent. */
export interface EmailPayload {
  Message: string;
  BuyerId?: Id;
  /** The id of each attachment, followed by ";". */
  FileId: string;
  PropertyId: Id | null;
  UnitId?: Id;
  /** The user's address, for a copy. */
  Ccto?: string;
  Address: readonly string[];
}

/** What the user has written and chosen. */
export interface WrittenEmail {
  recipients: readonly string[];
  message: string;
  attachments: readonly ProjectFile[];
  project?: EmailProject;
  copyTo?: string;
}

/** The request for an e-mail that was opened with this state. */
export function getEmailPayload(state: EmailNavigationState, mail: WrittenEmail): EmailPayload {
  return {
    Message: mail.message,
    BuyerId: state.buyerId || undefined,
    FileId: mail.attachments.map(({ Id }) => `${Id};`).join(''),
    PropertyId: mail.project?.Id ?? null,
    UnitId: state.unitId || undefined,
    Ccto: mail.copyTo,
    Address: mail.recipients,
  };
}

/** The project of a new e-mail: the selected one, unless a lead's own is another. */
export function projectOfEmail(
  { buyerId, propertyId }: EmailNavigationState,
  selected: EmailProject | undefined,
): EmailProject | undefined {
  if (!propertyId) return selected;
  return selected && (!buyerId || sameId(selected.Id, propertyId)) ? selected : { Id: propertyId };
}

/** The address in a typed text that ends in a separator; a blank may precede it, as after the last comma. */
export function finishedAddress(typed: string): string | undefined {
  const address = typed.slice(0, -1).trim();
  return /[ ,;:\n]$/.test(typed) && isEmail(address) ? address : undefined;
}
