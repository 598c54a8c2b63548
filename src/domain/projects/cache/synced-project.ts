import type { MediaFields, ProjectRecord } from '../records/project-record';
import { readTexts } from '../records/record-texts';

/** How a sync brings the media of a project. */
const MediaUpdateMode = {
  /** With the whole record. */
  WITH_RECORD: 1,
  /** Alone, when only they have changed. */
  ALONE: 2,
} as const;

/** A kept project after a sync; `old` is the project as the app last had it. */
export function syncedProject(
  synced: ProjectRecord,
  kept: ProjectRecord,
  old: ProjectRecord,
  mode: number | undefined,
): ProjectRecord {
  if (Number(synced.SyncMdediaOnly) === 1 && mode === MediaUpdateMode.ALONE)
    return {
      ...kept,
      ...mediaOf(synced),
      IsMediaLoaded: true,
      MediaUpdate: synced.MediaUpdate || old.MediaUpdate,
    };

  const withMedia = mode === MediaUpdateMode.WITH_RECORD;
  return {
    ...readTexts(synced),
    ...mediaOf(withMedia ? synced : old),
    IsMediaLoaded: withMedia || old.IsMediaLoaded,
    UnitFilterSettings: synced.UnitFilterSettings ?? null,
  };
}

/** A project's media fields and nothing else; those that it lacks are there without a value. */
export function mediaOf(project: MediaFields): MediaFields {
  const { ListImages, ListVideos, ListVirtualTours, MediaTypeOrder, FeatureFile, FeatureSitePlan } =
    project;
  return {
    ListImages,
    ListVideos,
    ListVirtualTours,
    MediaTypeOrder,
    FeatureFile,
    FeatureSitePlan,
  };
}
