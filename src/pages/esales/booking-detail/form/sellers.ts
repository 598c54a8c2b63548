import { computed, signal } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { SelectionItem } from '#core/models/selection-item';
import type { BookFormConfig } from '#domain/bookings/book-form-config';
import type { BookingDetails } from '#domain/bookings/booking-details';
import type { BookingInfo } from '#domain/bookings/booking-info';
import type { SalesRepsReply } from '#domain/bookings/booking-requests';
import { isOn } from '#domain/documents/slots';

/** Who sells the unit: one or two sales representatives, and perhaps another agency. */
export class BookingSellers {
  private readonly agents = signal<readonly SelectionItem[]>([]);
  private readonly stored = signal<BookingDetails | undefined>(undefined);
  private readonly allows2ndSalesRep: boolean;

  /** The agencies to choose from. */
  readonly agencies: readonly SelectionItem[];
  /** The title of the notice about them. */
  readonly agencyNotice: string;
  /** Locked representatives are sent all the same. */
  readonly allowsChange: boolean;

  readonly SaleRep1 = signal<Id>('');
  readonly SaleRep2 = signal<Id>('');
  readonly OtherSellingEntiry = signal<Id | null>(null);
  /** A second representative is part of the booking, whether or not the project shows the picker. */
  readonly hasSaleRep2 = signal(false);
  readonly hasOtherAgency = signal(false);
  /** The form was checked: from then on it shows what is wrong with the representatives. */
  readonly isMarked = signal(false);

  /** The representatives to choose from. Those of the stored booking are among them, even when the service omits them. */
  readonly options = computed(() => {
    const { SalesRepId, SalesRepName, SalesRepId2, SalesRepName2 } = this.stored() ?? {};
    const unlisted = (value?: Id | null, text?: string | null) =>
      value && text && !this.agents().some((agent) => sameId(agent.value, value))
        ? [{ value, text }]
        : [];
    return [
      ...this.agents(),
      ...unlisted(SalesRepId, SalesRepName),
      ...unlisted(SalesRepId2, SalesRepName2),
    ];
  });
  private readonly offersSecond = computed(
    () => this.allows2ndSalesRep && this.options().length > 0,
  );
  readonly showsSaleRep2 = computed(() => this.hasSaleRep2() && this.offersSecond());
  /** The key of the text that says what is wrong with the representatives. */
  readonly faultKey = computed(() => {
    if (!this.SaleRep1()) return 'mesg_InvalidSaleRep';
    const areSame = this.showsSaleRep2() && sameId(this.SaleRep1(), this.SaleRep2());
    return areSame ? 'mesg_InvalidSameSaleRep' : undefined;
  });
  readonly canAddSaleRep = computed(
    () => !this.hasSaleRep2() && this.offersSecond() && this.allowsChange,
  );

  constructor({ BookingConfig, PropertyConfig }: BookFormConfig) {
    this.agencies = (PropertyConfig?.OtherSellingEntities ?? []).map(({ Id, Name }) => ({
      value: Id,
      text: Name,
    }));
    this.agencyNotice = PropertyConfig?.OSEMessageInfo || 'For units sold by other agency';
    this.allows2ndSalesRep = isOn(PropertyConfig?.Allow2ndSalesRep);
    this.allowsChange = isOn(BookingConfig?.AllowSalesRepChange);
  }

  /** Takes the agents that the service offers. The first is the representative until another is chosen. */
  offer(agents: SalesRepsReply['AgentLists']): void {
    this.agents.set((agents ?? []).map(({ Id, FullName }) => ({ value: Id, text: FullName })));
    this.SaleRep1.update((chosen) => chosen || this.defaultAgentId);
  }

  /** Takes the sellers of a stored booking. */
  fill(booking: BookingDetails): void {
    this.stored.set(booking);
    this.SaleRep1.set(booking.SalesRepId || this.defaultAgentId);
    this.SaleRep2.set(booking.SalesRepId2 ?? '');
    this.hasSaleRep2.set(!!booking.SalesRepId2);
    this.OtherSellingEntiry.set(booking.MAgencyId || null);
    this.hasOtherAgency.set(!!booking.MAgencyId);
  }

  /** Adds the second representative; a stored one is shown again. */
  addSaleRep(): void {
    this.hasSaleRep2.set(true);
    this.SaleRep2.set(this.stored()?.SalesRepId2 ?? '');
  }

  removeSaleRep2(): void {
    this.hasSaleRep2.set(false);
    this.SaleRep2.set('');
  }

  removeOtherAgency(): void {
    this.hasOtherAgency.set(false);
    this.OtherSellingEntiry.set(null);
  }

  requestValues(): Pick<BookingInfo, 'SalesRep' | 'SalesRep2' | 'Mi'> {
    const hasSecond = this.hasSaleRep2() && !sameId(this.SaleRep1(), this.SaleRep2());
    return {
      SalesRep: this.SaleRep1(),
      ...(hasSecond && { SalesRep2: this.SaleRep2() }),
      Mi: this.OtherSellingEntiry(),
    };
  }

  private get defaultAgentId(): Id {
    return this.agents()[0]?.value ?? '';
  }
}
