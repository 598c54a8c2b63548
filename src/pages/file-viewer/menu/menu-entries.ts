import { DocumentKind } from '#core/constants/document-codes';
import { MediaKind } from '#core/constants/project-codes';
import { ShareKind } from '#core/constants/share-codes';
import { mediaFileName } from '#core/files/file-names';
import { fileNameOfUnit } from '#core/functions/texts';
import type { ViewerFile } from '#core/models/viewer-file';
import type { ShareOption } from '#core/sharing/sharing';
import { captionOf } from '#domain/projects/sharing/share-text';

/** Where the app runs, and what the viewer was opened for. */
export interface MenuSetting {
  platform: 'browser' | 'android' | 'ios';
  docType?: DocumentKind;
}

/** The menu for a kind of file: the platform's ways to share, and the download. */
export function menuEntries(
  kind: MediaKind | undefined,
  { platform, docType }: MenuSetting,
  ways: readonly ShareOption[],
  downloadText: string,
): ShareOption[] {
  // A link to a booking's document contains the sign-in token; a device shares the file itself.
  const mayShare = platform === 'browser' ? docType !== DocumentKind.BookingDocument : !!kind;
  const mayDownload =
    kind === MediaKind.IMAGE ||
    kind === MediaKind.VIDEO ||
    (kind === MediaKind.PDF && platform !== 'ios');
  return [
    ...(mayShare ? ways : []),
    ...(mayDownload ? [{ value: ShareKind.Download, text: downloadText }] : []),
  ];
}

/** The name under which a file is saved or shared with another app. */
export function downloadName(
  file: ViewerFile,
  kind: MediaKind,
  { platform, docType }: MenuSetting,
): string {
  const title = captionOf(file);
  if (docType !== DocumentKind.BookingDocument) return mediaFileName(title, file.Url, kind);
  const name = platform === 'browser' ? title : fileNameOfUnit(file.unitName, title);
  return file.DocType ? `${name}.${file.DocType}` : mediaFileName(name, file.Url, kind);
}
