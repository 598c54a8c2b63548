/** A message to show with a reply. */
export interface CustomMessageItem {
  Title?: string;
  Body?: string;
  /** Pairs shown as a block of details, such as a project with the names of its leads. */
  Collection?: { Name: string; Value: string | string[] | null }[] | null;
  /** Set on a message that blocks a change; 1 is a warning. */
  Type?: string | number | null;
}

/** Title and text of a zero state or notice that comes with a reply. */
export interface CustomMessage {
  Title?: string;
  Body?: string;
}

/** Why a request was refused. */
export interface ServiceError {
  Code?: string;
  Message?: string;
  CustomMessages?: CustomMessageItem[];
  CustomMessage?: CustomMessage;
}

/** The envelope of every reply; with the endpoint's own fields beside these. */
export interface ServiceResponse {
  /** A `ResponseCode`; "0" is success. */
  Code?: string;
  Message?: string;
  Error?: ServiceError;
  CustomMessages?: CustomMessageItem[];
  CustomMessage?: CustomMessage;
  /** Only in replies about scheduled reports: "success" or "fail". */
  Result?: string;
}
