import { AssetPaths } from '#core/constants/layout';
import { MediaKind, MediaType } from '#core/constants/project-codes';
import { compareCodes, galleryOf, groupName, mediaTypesOf } from '#core/functions/gallery';
import type { MediaTypeOrder, ProjectMedia } from '#core/models/project-media';
import type { FileGroup, ViewerFile } from '#core/models/viewer-file';

/** One of a project's pictures, films or tours, as the carousel shows it. */
export interface MediaSlide {
  type: MediaType;
  /** The picture to draw. */
  url: string;
  /** What a tap opens. */
  path: string;
  /** The title of its group. */
  group: string;
  title?: string;
  /** The film's or tour's own picture. */
  thumbnail?: string;
  /** The icon that marks a film or tour. */
  mark?: string;
}

/** A tab above the thumbnails. */
export interface MediaGroup extends FileGroup {
  icon: string;
}

/** The icons that mark films and tours, and those that replace a missing picture. */
const films = {
  [MediaType.Video]: { mark: 'owicon-video-o', stock: `${AssetPaths.images}videoicon.svg` },
  [MediaType.T360]: { mark: 'owicon-virtualtour', stock: `${AssetPaths.images}360icon.svg` },
} as const;

const groupIcons: Partial<Record<MediaKind, string>> = {
  [MediaKind.VIDEO]: films[MediaType.Video].mark,
  [MediaKind.VIRTUAL_TOUR]: films[MediaType.T360].mark,
};

/** A project's media in the order of the carousel. */
export function mediaSlides(project: ProjectMedia): MediaSlide[] {
  return mediaTypesOf(project).flatMap((entry) => {
    if (entry.Type === 'Image') return pictures(project.ListImages ?? [], entry);
    if (entry.Type === 'Video')
      return (project.ListVideos ?? []).map((file) => film(file, MediaType.Video, 'Videos'));
    return (project.ListVirtualTours ?? []).map((file) =>
      film(file, MediaType.T360, 'Virtual Tours'),
    );
  });
}

/** The same media as tabs. */
export function mediaGroups(project: ProjectMedia): MediaGroup[] {
  return galleryOf(project).categorizedData.map((group) => ({
    ...group,
    icon: groupIcons[group.Type] ?? 'owicon-photo',
  }));
}

function pictures(files: readonly ViewerFile[], { GroupOrder }: MediaTypeOrder): MediaSlide[] {
  const slides = files.map((file) => ({
    type: MediaType.Image,
    url: file.Url,
    path: file.Url,
    group: groupName(file),
    title: file.Title,
  }));
  if (!GroupOrder) return slides;
  const orders = new Map(GroupOrder.map(({ Name, Order }) => [Name, Order]));
  const orderOf = (slide: MediaSlide) => orders.get(slide.group) ?? 999;
  return slides.sort(
    (a, b) =>
      orderOf(a) - orderOf(b) ||
      compareCodes(a.group, b.group) ||
      compareCodes(a.title ?? '', b.title ?? ''),
  );
}

function film(file: ViewerFile, type: keyof typeof films, group: string): MediaSlide {
  const { mark, stock } = films[type];
  const { Title, Name, Url: path, Thumbnail } = file;
  const title = Title || Name;
  const thumbnail = Thumbnail || undefined;
  return { type, url: thumbnail ?? stock, path, group, title, thumbnail, mark };
}
