import type { DocumentKind } from '#core/constants/document-codes';
import { MediaKind } from '#core/constants/project-codes';

/** A picture, video, tour or PDF that is to reach the device or another app. */
export interface MediaDownload {
  url: string;
  fileName: string;
  kind: MediaKind;
  folder: DocumentKind;
  /** Hand it to another app in place of keeping it. */
  share: boolean;
  /** What is shared in place of a video or tour. */
  text?: string;
}

/** Videos and tours are shared as a text with their address: the file would be too large. */
export function isMoving(kind: MediaKind): boolean {
  return kind === MediaKind.VIDEO || kind === MediaKind.VIRTUAL_TOUR;
}
