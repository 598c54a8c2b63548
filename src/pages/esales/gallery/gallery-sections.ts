import type { GalleryData } from '#core/functions/gallery';
import type { ViewerFile } from '#core/models/viewer-file';

/** The tiles under one heading. */
export interface GallerySection {
  /** The id of its element, to which its tab leads. */
  id: string;
  title: string;
  /** Its part of the files that the viewer gets. */
  items: ViewerFile[];
}

/** The gallery's files cut into its groups. */
export function sectionsOf({ anchorLinkData, collectiveFiles }: GalleryData): GallerySection[] {
  const rest = [...collectiveFiles];
  return anchorLinkData.map(({ elementId, text, count = 0 }) => ({
    id: elementId,
    title: text,
    items: rest.splice(0, count),
  }));
}
