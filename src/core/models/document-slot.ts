/** A place in a form for a document. */
export interface DocumentSlot {
  Id?: string;
  Title: string;
  /** A document must be uploaded. */
  Required?: boolean;
  /** Id of the stored document; empty while there is none. */
  DefaultDocId?: string;
  /** File ending, such as "pdf". */
  DocType?: string;
  /** When it was uploaded. */
  Date?: string;
  SubTitle?: string;
  /** Address of the stored file. */
  Url?: string;
  /** Uploaded in this form and not yet part of a saved record. */
  IsTempFile?: boolean;
}
