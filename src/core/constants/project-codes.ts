/** Quick links of the project detail page. */
export const ProjectDetailSection = {
  SITE_STACK_PLAN: 1,
  UNITS: 2,
  FLOOR_PLAN: 3,
  FILES: 4,
  CONTACTS: 5,
  ESIGNIN: 6,
  BALLOT: 7,
} as const;
export type ProjectDetailSection = (typeof ProjectDetailSection)[keyof typeof ProjectDetailSection];

/** Tabs of the contacts page. */
export const ContactTab = {
  CONTACTS: 'Contacts',
  COMMISSION: 'Commission',
} as const;
export type ContactTab = (typeof ContactTab)[keyof typeof ContactTab];

/** Items of a project's media strip. */
export const MediaType = {
  Image: 1,
  Video: 2,
  T360: 3,
  Pdf: 4,
} as const;
export type MediaType = (typeof MediaType)[keyof typeof MediaType];

/** Kinds of media groups and files. */
export const MediaKind = {
  VIDEO: 'video',
  IMAGE: 'img',
  VIRTUAL_TOUR: 'VT',
  PDF: 'pdf',
} as const;
export type MediaKind = (typeof MediaKind)[keyof typeof MediaKind];
