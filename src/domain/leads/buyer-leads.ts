import type { Id } from '#core/models/id';

/**
 * The leads that a form with buyers has changed, as `setLeadsChanged` takes them: none when a buyer was typed in, for
 * whom the service creates a new lead.
 */
export function leadsOfBuyers(buyers: readonly { Id?: Id | null }[]): readonly Id[] {
  const ids = buyers.flatMap(({ Id }) => Id ?? []);
  return ids.length === buyers.length ? ids : [];
}
