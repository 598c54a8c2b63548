import { MediaKind } from '#core/constants/project-codes';
import type { FileGroup, ViewerFile } from '#core/models/viewer-file';

const usualGroups: Partial<Record<MediaKind, string>> = {
  [MediaKind.VIDEO]: 'Videos',
  [MediaKind.VIRTUAL_TOUR]: 'Virtual Tours',
};

/** A label above the thumbnails. */
export interface GroupLabel {
  title: string;
  count: number;
  /** The slide of its first file; -1 when it has none. */
  first: number;
}

/** The group of a file: its own, or that of its kind. */
export function groupOf(file: ViewerFile | undefined): string | undefined {
  return file?.Group || (file?.type && usualGroups[file.type]);
}

/** The groups with the slide that each leads to. */
export function groupLabels(
  groups: readonly FileGroup[],
  files: readonly ViewerFile[],
): GroupLabel[] {
  return groups.map(({ Title, List }) => ({
    title: Title,
    count: List.length,
    first: files.findIndex((file) => groupOf(file) === Title),
  }));
}

/** The existing slide that is nearest to the wanted one. */
export function nearestSlide(wanted: number | undefined, count: number): number {
  return Math.max(0, Math.min(wanted || 0, count - 1));
}
