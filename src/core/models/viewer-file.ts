import type { DocumentKind } from '#core/constants/document-codes';
import type { MediaKind } from '#core/constants/project-codes';
import type { Id } from './id';

/** A picture, video, tour or document that the full-screen viewer shows. */
export interface ViewerFile {
  Id?: Id;
  Title: string;
  /** What a virtual tour has instead of a title. */
  Name?: string;
  Url: string;
  /** A picture of a video or tour. */
  Thumbnail?: string;
  type?: MediaKind;
  /** The file may not leave the app. */
  RestrictShare?: boolean;
  Group?: string;
  Groups?: string;
  DocType?: string;
  SubTitle?: string;
  Description?: string;
  PropertyId?: Id;
  ObjectId?: Id;
  CreateDT?: string;
  IsFeature?: boolean;
  IsMainDisplay?: boolean;
  IsThumbnail?: boolean;
  MediaType?: string;
  /** Precedes the name under which a device saves a booking's document. */
  unitName?: string;
}

/** How the viewer opens. */
export interface FileViewerOptions {
  /** Show the share and download menu. */
  menuIcon?: boolean;
  docType?: DocumentKind;
  /** The project for which the menu shares. */
  projectId?: Id;
  projectName?: string;
  /** Where to start. */
  index?: number;
  /** The files in their groups, to leaf through by group. */
  categorizedData?: FileGroup[];
}

/** Files of one group of a gallery. */
export interface FileGroup<T = ViewerFile> {
  Title: string;
  List: T[];
  Type: MediaKind;
  Order?: number;
}
