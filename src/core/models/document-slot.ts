/** A switch as the service sends it; 1 and true are on. */
export type SlotSwitch = boolean | number | null;

/** The key of one of the six people who can sign a document. */
export type Signatory = `Signatory${1 | 2 | 3 | 4 | 5 | 6}`;

/** A place in a form for a document. */
export interface DocumentSlot {
  Id?: string;
  Title: string;
  /** A document must be uploaded. */
  Required?: boolean;
  /** Id of the stored document; empty while there is none. */
  DefaultDocId?: string;
  /** File extension, such as "pdf". */
  DocType?: string;
  /** When it was uploaded. */
  Date?: string;
  SubTitle?: string;
  /** Address of the stored file. */
  Url?: string;
  /** Uploaded in this form and not yet part of a saved record. */
  IsTempFile?: boolean;
  /** Of a ballot's or buyer's document: the template that it belongs to. */
  TemplateId?: string;
  OrderNo?: number;
  IsImage?: boolean;
  /** A note under the title; it also marks the slot as required. */
  RequiredInfo?: string | null;
  AllowUpload?: SlotSwitch;
  AllowGenerate?: SlotSwitch;
  AllowSign?: SlotSwitch;
  /** There are older versions. */
  IsMoreThan1Doc?: SlotSwitch;
  /** The document no longer matches its booking. */
  IsOutdated?: boolean;
  /** The caption of each signatory that the template has. */
  Setting?: Partial<Record<Signatory, string | null>> | null;
}
