import type { Id } from './id';

/** The ids that narrow a list of leads or a dashboard, posted as `Filter`. A list that is absent or empty doesn't narrow. */
export interface SelectedFilter {
  /** The favourite tag, or `EmptyGuid` for idle leads. */
  readonly Tag?: readonly Id[];
  readonly Stage?: readonly Id[];
  readonly Status?: readonly Id[];
  /** Values of `TaskFilter`. */
  readonly Task?: readonly Id[];
  /** Projects. */
  readonly Property?: readonly Id[];
  /** `EmptyGuid` stands for leads without an agent. */
  readonly Agent?: readonly Id[];
  readonly Source?: readonly Id[];
  readonly Campaign?: readonly Id[];
  /** Values of `LeadQualificationStatus`. */
  readonly LeadQualification?: readonly Id[];
}
