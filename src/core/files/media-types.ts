import { fileExtension } from '#core/functions/texts';

const office = 'application/vnd.openxmlformats-officedocument';

const documentTypes = new Map([
  ['pdf', 'application/pdf'],
  ['doc', 'application/msword'],
  ['docx', `${office}.wordprocessingml.document`],
  ['xls', 'application/vnd.ms-excel'],
  ['xlsx', `${office}.spreadsheetml.sheet`],
  ['ppt', 'application/vnd.ms-powerpoint'],
  ['pptx', `${office}.presentationml.presentation`],
  ['txt', 'text/plain'],
  ['csv', 'text/csv'],
  ['zip', 'application/zip'],
]);
const videos = /^(mp4|m4v|mov|3gp|webm|avi)$/;
const images = /^(jpe?g|png|gif|webp|hei[cf]|bmp|tiff?|svg)$/;

/** The media type by the extension of a file name or address. */
export function mediaTypeOf(name: string): string {
  const extension = fileExtension(name).toLowerCase();
  if (images.test(extension)) return 'image/*';
  if (videos.test(extension)) return 'video/*';
  return documentTypes.get(extension) ?? 'application/octet-stream';
}
