import type { Id } from './id';
import type { ViewerFile } from './viewer-file';

/** The order of a project's media. */
export interface MediaTypeOrder {
  Type: 'Image' | 'Video' | 'Virtual Tour';
  Order: number;
  GroupOrder?: { Name: string; Order: number }[];
}

/** A project's pictures, videos and tours. */
export interface ProjectMedia {
  ListImages?: ViewerFile[];
  ListVideos?: ViewerFile[];
  ListVirtualTours?: ViewerFile[];
  MediaTypeOrder?: MediaTypeOrder[];
}

/** What analytics events say about a project. */
export interface ProjectSummary {
  Id: Id;
  Name?: string;
  Country?: string;
}
