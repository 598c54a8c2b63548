import { MediaKind } from '#core/constants/project-codes';
import type { AnchorButton } from '#core/models/anchor-button';
import type { MediaTypeOrder, ProjectMedia } from '#core/models/project-media';
import type { FileGroup, ViewerFile } from '#core/models/viewer-file';

/** A project's media as the gallery shows them. */
export interface GalleryData {
  categorizedData: FileGroup[];
  /** A tab for each group. */
  anchorLinkData: AnchorButton[];
  /** The files of all groups, for the viewer. */
  collectiveFiles: ViewerFile[];
}

type GroupOrder = MediaTypeOrder['GroupOrder'];

/** The group of the pictures that belong to none. */
const others = 'Others';
const unordered = 999;
const usualOrder: MediaTypeOrder[] = [
  { Type: 'Image', Order: 1 },
  { Type: 'Video', Order: 2 },
  { Type: 'Virtual Tour', Order: 3 },
];

/** A project's media in groups. */
export function galleryOf(project: ProjectMedia): GalleryData {
  const groups = mediaTypesOf(project).flatMap((entry) => groupsOfType(project, entry));
  return {
    categorizedData: groups,
    anchorLinkData: groups.map(({ Title, Type, List }, index) => ({
      elementId: `${Type}${index}`,
      text: Title,
      count: List.length,
      selected: index === 0,
    })),
    collectiveFiles: groups.flatMap(({ Type, List }) =>
      List.map((file) => ({ ...file, type: Type })),
    ),
  };
}

/** The kinds of media that a project shows, in their order. */
export function mediaTypesOf({ MediaTypeOrder }: ProjectMedia): MediaTypeOrder[] {
  const order = MediaTypeOrder?.length ? MediaTypeOrder : usualOrder;
  return [...order].sort((a, b) => a.Order - b.Order || compareCodes(a.Type, b.Type));
}

/** Files in their groups: these in the order given, then by name, "Others" last. */
export function groupFiles(
  files: readonly ViewerFile[],
  kind: MediaKind,
  groupOrder?: GroupOrder,
): FileGroup[] {
  const orders = new Map((groupOrder ?? []).map(({ Name, Order }) => [Name, Order]));
  const names = new Set(files.map(groupName));
  return Array.from(names, (name) => ({
    Title: name,
    List: files
      .filter((file) => groupName(file) === name)
      .map((file) => (file.Group ? file : { ...file, Group: name }))
      .sort((a, b) => compareCodes(a.Title, b.Title)),
    Type: kind,
    Order: orders.get(name) ?? unordered,
  })).sort(
    (a, b) =>
      Number(a.Title === others) - Number(b.Title === others) ||
      a.Order - b.Order ||
      compareCodes(a.Title, b.Title),
  );
}

function groupsOfType(project: ProjectMedia, { Type, GroupOrder }: MediaTypeOrder): FileGroup[] {
  switch (Type) {
    case 'Image':
      return groupFiles(project.ListImages ?? [], MediaKind.IMAGE, GroupOrder);
    case 'Video':
      return oneGroup('Videos', MediaKind.VIDEO, project.ListVideos);
    case 'Virtual Tour':
      return oneGroup('Virtual Tours', MediaKind.VIRTUAL_TOUR, project.ListVirtualTours);
    default:
      return [];
  }
}

function oneGroup(title: string, kind: MediaKind, files?: ViewerFile[] | null): FileGroup[] {
  return files?.length ? [{ Title: title, List: files, Type: kind }] : [];
}

/** The group of a picture. */
export function groupName(file: ViewerFile): string {
  return file.Group || others;
}

/** Puts texts in the order of their character codes. */
export function compareCodes(a: string, b: string): number {
  return a < b ? -1 : Number(a > b);
}
