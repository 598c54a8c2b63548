import { computed, signal } from '@angular/core';
import type { Id } from '#core/models/id';
import type { Lead } from '#domain/leads/lead';
import type { LeadSelection } from '#domain/leads/lead-card/lead-list-item.component';

/** The leads that are ticked for an action on several. */
export class SelectedLeads {
  private readonly isOn = signal(false);
  private readonly ticked = signal<ReadonlyMap<Id, Lead>>(new Map());

  /** Whether a tap on a card ticks it. */
  readonly selectMultiple = this.isOn.asReadonly();
  /** In the order in which they were ticked. */
  readonly selectedLeads = computed(() => [...this.ticked().values()]);

  /** Starts selecting, with nothing ticked. */
  start(): void {
    this.isOn.set(true);
  }

  has({ Id }: Lead): boolean {
    return this.ticked().has(Id);
  }

  /** Ticks or unticks a lead; either starts selecting. */
  leadSelected({ lead, selected }: LeadSelection): void {
    const ticked = new Map(this.ticked());
    if (selected) ticked.set(lead.Id, lead);
    else ticked.delete(lead.Id);
    this.ticked.set(ticked);
    this.start();
  }

  closeSelectMultiple(): void {
    this.isOn.set(false);
    this.ticked.set(new Map());
  }
}
