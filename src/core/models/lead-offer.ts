import type { Id } from './id';

/** The notice of an offered lead. */
export interface LeadOffer {
  /** The buyer's name. */
  Title: string;
  /** The project's name. */
  Body: string;
  BuyerId: Id;
  /** How many buyers are offered. */
  Count: number;
  /** Minutes to answer. */
  TimeLeft: number;
}
