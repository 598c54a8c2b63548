import { computed, signal } from '@angular/core';
import { AddonPriceType, AddonType } from '#core/constants/price-codes';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { AddonOption, AddonSetting, BookedAddon } from '#domain/bookings/booking-details';

/** One add-on of the booking form. An id is empty while nothing is chosen. */
export interface AddonLine {
  /** Stays the same through all changes of the line. */
  key: number;
  /** The id of a stored line. */
  Id?: Id;
  AddOn: Id;
  AddOnName: string;
  AddOnOption: Id;
  AddonPrice: number;
  /** The line as it was stored: its add-on or option may no longer be offered. */
  booked?: BookedAddon;
}

const noChoice = { AddOn: '', AddOnName: '', AddOnOption: '', AddonPrice: 0 };

/** The add-on lines of a booking while they are edited. */
export class AddonLines {
  private readonly list = signal<readonly AddonLine[]>([]);
  private lastKey = 0;

  readonly lines = this.list.asReadonly();
  /** What the add-ons add to the price. */
  readonly total = computed(() => this.list().reduce((sum, line) => sum + line.AddonPrice, 0));
  /** There is an add-on left for another line. */
  readonly canAdd = computed(() => this.settings().some((addon) => this.isAvailable(addon)));

  /** @param settings The add-ons that may be booked. */
  constructor(private readonly settings: () => readonly AddonSetting[]) {}

  /** Starts over with the lines of a stored booking. */
  setBooked(items: readonly BookedAddon[] | null | undefined): void {
    this.start(items, (booked) => ({
      Id: booked.Id ?? undefined,
      AddOnOption: booked.AddonOptionId ?? '',
      booked,
    }));
  }

  /** Starts over with the add-ons that a new booking has by default. */
  setPreAssigned(items: readonly BookedAddon[] | null | undefined): void {
    this.start(items, ({ AddonId, AddonOptionId }) => ({
      AddOnOption: withId(this.settingOf(AddonId)?.Options, AddonOptionId)?.Id ?? '',
    }));
  }

  add(): void {
    this.list.update((lines) => [...lines, { key: ++this.lastKey, ...noChoice }]);
  }

  remove({ key }: AddonLine): void {
    this.list.update((lines) => lines.filter((line) => line.key !== key));
  }

  /** Puts another add-on on a line. One with options has its price only with the option. */
  chooseAddon(line: AddonLine, id: Id): void {
    const addon = this.settingOf(id);
    if (!addon) return;
    const AddonPrice = addon.Type === AddonType.Fixed ? priceOf(addon, addon) : 0;
    this.change(line, { ...noChoice, AddOn: addon.Id, AddOnName: addon.Name, AddonPrice });
  }

  chooseOption(line: AddonLine, id: Id): void {
    const option = withId(this.optionsOf(line), id);
    this.change(line, { AddOnOption: id, AddonPrice: priceOf(this.settingOf(line.AddOn), option) });
  }

  setPrice(line: AddonLine, AddonPrice: number): void {
    this.change(line, { AddonPrice });
  }

  settingOf(id: Id): AddonSetting | undefined {
    return withId(this.settings(), id);
  }

  /** The add-ons that a line may have: those that aren't used up, and its own. */
  offeredFor({ AddOn, AddOnName }: AddonLine): Pick<AddonSetting, 'Id' | 'Name'>[] {
    const offered = this.settings().filter(
      (addon) => sameId(addon.Id, AddOn) || this.isAvailable(addon),
    );
    const isWithdrawn = !!AddOnName && !withId(offered, AddOn);
    return isWithdrawn ? [...offered, { Id: AddOn, Name: AddOnName }] : offered;
  }

  /** The options of a line's add-on. The stored one stays among them even when it is out of stock. */
  optionsOf({ AddOn, booked }: AddonLine): AddonOption[] {
    const addon = this.settingOf(AddOn);
    if (!addon || addon.Type === AddonType.Fixed) return [];
    const options = addon.Options ?? [];
    const Id = sameId(booked?.AddonId, AddOn) && booked?.AddonOptionId;
    if (!Id || withId(options, Id)) return options;
    return [...options, { Id, Name: booked.DisplayOptionName ?? '', Price: booked.Price }];
  }

  private isAvailable({ Id, MaxPerBooking: most }: AddonSetting): boolean {
    if (most === undefined) return false;
    return most <= 0 || this.list().filter(({ AddOn }) => sameId(AddOn, Id)).length < most;
  }

  private start(
    items: readonly BookedAddon[] | null | undefined,
    details: (item: BookedAddon) => Partial<AddonLine>,
  ): void {
    const lineOf = (item: BookedAddon): AddonLine => ({
      ...noChoice,
      key: ++this.lastKey,
      AddOn: item.AddonId,
      AddOnName: this.settingOf(item.AddonId)?.Name ?? item.DisplayName ?? '',
      AddonPrice: Number(item.Price) || 0,
      ...details(item),
    });
    this.list.set((items ?? []).map(lineOf));
  }

  private change({ key }: AddonLine, change: Partial<AddonLine>): void {
    this.list.update((lines) =>
      lines.map((line) => (line.key === key ? { ...line, ...change } : line)),
    );
  }
}

/** The price of an add-on or of its option; 0 when the add-on is free. */
function priceOf(addon: AddonSetting | undefined, item: Pick<AddonOption, 'Price'> | undefined) {
  const priced: unknown[] = [AddonPriceType.FixedPrice, AddonPriceType.SpecifyPrice];
  return priced.includes(addon?.PriceType) ? Number(item?.Price) || 0 : 0;
}

function withId<T extends { Id: Id }>(
  list: readonly T[] | null | undefined,
  id: Id | null | undefined,
): T | undefined {
  return list?.find(({ Id }) => sameId(Id, id));
}
