import { inFileOrder } from '#core/functions/file-order';
import { compareCodes } from '#core/functions/gallery';
import type { ProjectFile } from '#domain/projects/records/project-record';

/** The group of the files that belong to none. */
export const OTHERS = 'Others';

/** The files under one heading. */
export interface ProjectFileGroup {
  Title: string;
  List: ProjectFile[];
}

/** A project's files in their groups: these by name, "Others" last. */
export function fileGroupsOf(files: readonly ProjectFile[]): ProjectFileGroup[] {
  const groupOf = (file: ProjectFile) => file.Groups || OTHERS;
  return [...new Set(files.map(groupOf))]
    .sort((a, b) => Number(a === OTHERS) - Number(b === OTHERS) || compareCodes(a, b))
    .map((Title) => ({
      Title,
      List: inFileOrder(files.filter((file) => groupOf(file) === Title)),
    }));
}
