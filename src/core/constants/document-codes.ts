/** Whose document a view link asks for. */
export const UploadOwner = {
  None: 0,
  Ballot: 1,
  Buyer: 2,
} as const;
export type UploadOwner = (typeof UploadOwner)[keyof typeof UploadOwner];

/** Kinds of documents; on Android also the names of their download folders. */
export const DocumentKind = {
  BookingDocument: 'bookingDocument',
  GeneralDocument: 'generalDocument',
} as const;
export type DocumentKind = (typeof DocumentKind)[keyof typeof DocumentKind];

/** File extensions that the file service knows. */
export const FileExtension = {
  DOC: 'doc',
  DOCX: 'docx',
  PDF: 'pdf',
  VIDEO: 'mp4',
} as const;
export type FileExtension = (typeof FileExtension)[keyof typeof FileExtension];

/** Largest profile photo, in bytes. */
export const FileSize = {
  SIZE: 8388608,
} as const;
export type FileSize = (typeof FileSize)[keyof typeof FileSize];
