import type { Id } from './id';

/** An agent as lead filters offer them. */
export interface FilterAgent {
  readonly Id: Id;
  readonly FullName: string;
  readonly IsActive?: boolean;
}

/** A project on which the user may filter. */
export interface FilterProject {
  readonly Id: Id;
  readonly Name: string;
  readonly AdditionalInfo?: string;
}

/** A source or a campaign of leads, as the service lists it. */
export interface LeadOrigin {
  readonly Id: Id;
  /** The name. */
  readonly Value: string;
  readonly InActive?: boolean;
  /** JSON text: ids of the projects to which it belongs; empty: all. */
  readonly Attribute?: string | null;
}
