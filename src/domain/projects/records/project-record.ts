import type { Id } from '#core/models/id';
import type { FilterSettings } from '#core/models/locale-settings';
import type { ProjectMedia, ProjectSummary } from '#core/models/project-media';
import type { ViewerFile } from '#core/models/viewer-file';
import type { BookFormConfig } from '#domain/bookings/book-form-config';
import type { BallotConfig, ProjectSettings, ReservationFormSwitch } from './project-settings';

/** A document of a project. */
export interface ProjectFile extends ViewerFile {
  OrderNo?: number;
}

/** The media on a project's pages. */
export interface MediaFields extends ProjectMedia {
  /** The brochure that the project's page offers. */
  FeatureFile?: ViewerFile | null;
  FeatureSitePlan?: { Id?: Id; ImageUrl?: string } | null;
}

/** A record as the service sends it: some of its fields are JSON texts, which `readTexts` turns into these. */
interface ParsedTexts {
  SettingJson?: string | null;
  /** The project's settings, in the first entry. */
  SettingJsonObj?: readonly ProjectSettings[];
  ResFormJson?: string | null;
  /** Absent on projects of the own list; read them with `reservationValue`. */
  ResFormJsonObj?: readonly ReservationFormSwitch[];
  HomeScreenImagesList?: string | null;
  /** Addresses of the card's pictures. */
  HomeScreenImagesListObj?: readonly string[];
  /** A JSON text until it has been read. */
  ListingTags?: readonly string[] | null;
}

interface ProjectFields extends ProjectSummary, MediaFields, ParsedTexts {
  /** Set by the app: another developer's project, which is never kept on the device. */
  isMarketplace?: boolean;
  /** Set by the app: featured in the marketplace. */
  IsMarketFeatured?: boolean;
  /** On a marketplace project: the organisation's own project that it stands for. */
  TrackPropertyId?: Id | null;
  IsFeatured?: boolean;

  PropertyType?: string;
  Developer?: string;
  Location?: string;
  Region?: string;
  StreetAddress?: string;
  AddressDisplayLine1?: string;
  AddressDisplayLine2?: string;
  Latitude?: string | number | null;
  Longitude?: string | number | null;
  /** A picture of the route to the project. */
  MapUrl?: string | null;
  Tenure?: string;
  NumberOfUnits?: number;
  LaunchDateNewDT?: string;
  /** Despite its name, the date of the expected completion. */
  LaunchDateDisplay?: string;
  ReadyDateDisplay?: string;

  /** Lowest price, ready to show. */
  PriceFrom?: string | null;
  /** Lowest price for each square foot, ready to show. */
  PsfFrom?: string | null;
  CurrencySymbol?: string;
  CultureInfo?: string;
  CountryCurrencyCode?: string;
  /** JSON text: the prices that units have. */
  UnitPriceJson?: string;
  /** What prices include. */
  PriceIns?: string;

  /** Markup. */
  KeyPointsPhone?: string;
  /** Markup. */
  Description?: string;
  /** Markup. */
  Facilities?: string;
  /** JSON text: further facts, each with its label. */
  InfoCustomJson?: string;
  WhatsappSharingText?: string;
  /** Markup above the card of a featured marketplace project. */
  PromotionalHtml?: string;
  PromotionalLogo?: string;

  BallotConfigJson?: BallotConfig | null;
  BookUser?: boolean;
  ReqSold?: boolean;
  BookAdmin?: boolean;
  SoldAdmin?: boolean;
  AllowSubmitInterest?: boolean;
  DisableInterest?: boolean;
  AllowInterestSoldUnit?: boolean;
  NumberOfInterestUnit?: number;
  maxUnitInterest?: number;
  showURA?: boolean;
  showESignIn?: boolean;

  /** The media fields are filled. */
  IsMediaLoaded?: boolean;
  /** When the server last changed the media and the data; both are sent back unchanged. */
  MediaUpdate?: Id;
  DataUpdate?: Id;
  /** In a sync reply, 1: only the media are new. */
  SyncMdediaOnly?: number;
  IsProjectDetailLoaded?: boolean;

  /** Loaded when first needed: the filters of its units, its booking form, its documents. */
  UnitFilterSettings?: FilterSettings | null;
  BookingSetting?: BookFormConfig | null;
  ListFiles?: ProjectFile[];
}

/** A project. Records are values that many screens share: make changes in a copy, `{ ...project, ListFiles }`. */
export type ProjectRecord = Readonly<ProjectFields>;
