import { kept } from '#core/state/store-row';
import type { ProjectRecord } from '../records/project-record';

/** The organisation's own projects; null once they were cleared, nothing when they never came. */
export const storedProjects = kept<readonly ProjectRecord[] | null | undefined>(
  'LOCAL_DB_PROPERTIES',
  undefined,
);

/** What has changed since the list was last written whole. It is stored apart: the list may have 18 MB. */
export const storedProjectChanges = kept<ProjectChanges | undefined>(
  'LOCAL_DB_PROPERTIES_CHANGES',
  undefined,
);

export interface ProjectChanges {
  /** Projects are missing in the list. */
  partial: boolean;
  records: readonly ProjectRecord[];
}
