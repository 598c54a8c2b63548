import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';

/** One figure of a summary of sales or of leads. */
export interface SummarySection {
  Value?: string | number;
  Desc: string;
  DescRemaining?: string;
  /** The change against the period before. */
  Trend?: number;
  TrendDesc?: string;
  /** The icon class of the trend. */
  Icon?: string;
  Section: number;
}

export interface SummaryReply extends ServiceResponse {
  Sections?: SummarySection[] | null;
  HideSaleValue?: boolean;
}

export interface RevenueReply extends ServiceResponse {
  Values?: number[] | null;
  Labels?: string[] | null;
  Prefix?: string;
  Suffix?: string;
  SubTitle?: string;
}

/** A project, block, unit type or agent in a ranking. */
export interface RankingRow {
  Id: Id;
  Rank?: number;
  Name: string;
  DisplayText?: string;
  /** A share from 0 to 1; the best row has 1. */
  Value: number;
  Tags?: string[] | null;
  showBest?: boolean;
}

export interface RankingReply extends ServiceResponse {
  ProjectPerformances?: RankingRow[] | null;
  TotalChartCount?: number;
  SubTitle?: string;
  HideSaleValue?: boolean;
}

/** An agent's place among all. */
export interface LeaderboardReply extends ServiceResponse {
  Title?: string;
  /** 0: none. */
  Ranking?: number;
  RankingText?: string;
  TotalText?: string;
}

/** The units of one status. */
export interface InventoryStatusItem {
  UnitCount: number;
  UnitPercentage: string;
  UnitPercentageValue: number;
  StatusText: string;
  DetailText?: string[] | null;
  Color: string;
  StatusDisplayOrder: number;
}

/** The units of a project, a block or a unit type, by status. */
export interface InventoryChart {
  InventoryStatusData?: InventoryStatusItem[] | null;
  InventoryStatusExtraData: { Title: string; Subtitle?: string; GroupId: Id; GroupType?: string };
}

export interface InventoryReply extends ServiceResponse {
  ListInventoryStatusCharts?: InventoryChart[] | null;
  TotalChartItems?: number;
}

export interface ProjectInventoryReply extends ServiceResponse {
  CurrentProjectName?: string;
  ListInventoryStatusByTypeCharts?: InventoryChart[] | null;
  ListInventoryStatusByBlockCharts?: InventoryChart[] | null;
}
