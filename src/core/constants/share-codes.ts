/** Entries of share and file menus. */
export const ShareKind = {
  View: 0,
  Email: 1,
  WhatsApp: 2,
  Download: 3,
  CancelDownload: 4,
  Line: 5,
  NativeSharing: 6,
} as const;
export type ShareKind = (typeof ShareKind)[keyof typeof ShareKind];
