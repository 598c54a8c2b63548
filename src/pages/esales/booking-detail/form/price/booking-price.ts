import { computed, signal } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import { AddonLines } from '#domain/booking-ui/addon/addon-lines';
import type { BookFormConfig } from '#domain/bookings/book-form-config';
import type {
  BookingAddons,
  BookingDetailObject,
  UnitDetailField,
} from '#domain/bookings/booking-details';
import type { BookingInfo, PriceCheck } from '#domain/bookings/booking-info';
import type { DiscountItem } from '#domain/pricing/discounts';
import type { Money } from '#domain/pricing/money';
import type { FormFault } from '../form-fault';
import { BookingDiscounts } from './booking-discounts';
import { type PriceOption, priceOptions, storedPriceOption } from './price-choices';

/** The input for the price of a booking. */
export interface PriceSource {
  money: Money;
  settings: BookFormConfig;
  details: BookingDetailObject;
  mode: 'create' | 'edit';
  translate: Translate;
}

/** Figures that were stored or typed. They apply until the next change of price, discounts or add-ons. */
interface FixedFigures {
  total?: number;
  isTotalTyped?: boolean;
  discount?: number;
}

/** Which of the unit's prices a new booking starts from. */
type ChosenPrice = Pick<PriceCheck, 'OriginalUnitPrice' | 'PriceUsed'>;

/** The price of the booking in the form: unit price, discounts, add-ons and total. */
export class BookingPrice {
  readonly money: Money;
  readonly mode: PriceSource['mode'];
  readonly config: NonNullable<BookFormConfig['PropertyConfig']>;
  /** The total may be typed. */
  readonly allowEditPrice: boolean;
  /** The project's word for an add-on. */
  readonly addonTerm: string;

  private readonly showManageAddons: boolean;
  private readonly translate: Translate;
  private readonly prices = signal<readonly PriceOption[]>([]);
  private readonly price = signal<PriceOption | undefined>(undefined);
  private readonly priceMarked = signal(false);
  private readonly mayEditStoredDiscounts = signal(false);
  private readonly addonOffer = signal<BookingAddons>({});
  private readonly fixed = signal<FixedFigures>({});

  /** The entries of the unit price picker. */
  readonly UnitPriceDDLOptions = this.prices.asReadonly();
  /** None after the prices were reloaded, until the user picks one. */
  readonly selectedPrice = this.price.asReadonly();
  /** A price must be picked before the booking can be sent. */
  readonly isPriceMissing = computed(() => this.priceMarked() && !this.price());
  /** The amount of the picked price. */
  readonly SelectedTransactionPrice = computed(() => this.price()?.amount ?? 0);

  readonly discounts = new BookingDiscounts(this.SelectedTransactionPrice, () =>
    this.updateValues(),
  );
  /** The choice of discounts may be changed. */
  readonly editDiscount = computed(() => this.mode === 'create' || this.mayEditStoredDiscounts());
  /** The discount total may be typed. */
  readonly editDiscountAmount = computed(() =>
    this.mode === 'create' ? !!this.config.AllowDiscountEdit : this.mayEditStoredDiscounts(),
  );
  /** The closed discount section may be opened. */
  readonly canAddDiscounts = computed(() => !!this.config.EnableDiscount && this.editDiscount());
  /** All discounts together. */
  readonly runningDiscount = computed(() => this.fixed().discount ?? this.discounts.sums().total);

  readonly addons = new AddonLines(() => this.addonOffer().Addons ?? []);
  /** The price of an add-on of the type `SpecifyPrice` may be typed. */
  readonly allowSpecifyPrice = computed(() => !!this.addonOffer().AllowSpecifyPrice);
  /** Another add-on line may be added. */
  readonly canAddAddon = computed(() => this.showManageAddons && this.addons.canAdd());

  /** What the buyer pays. */
  readonly purchasePrice = computed(
    () =>
      this.fixed().total ??
      this.SelectedTransactionPrice() - this.discounts.sums().total + this.addons.total(),
  );
  /** The same as it is shown. */
  readonly purchasePriceFormatted = computed(() =>
    this.money.format(this.purchasePrice(), this.fixed().isTotalTyped ? 2 : 0),
  );

  constructor({ money, settings, details, mode, translate }: PriceSource) {
    this.money = money;
    this.mode = mode;
    this.translate = translate;
    this.config = settings.PropertyConfig ?? {};
    this.allowEditPrice = !!settings.BookingConfig?.AllowPriceEdit;
    this.showManageAddons = !!settings.BookingConfig?.ShowManageAddons;
    this.addonTerm = this.config.ManageAddonsTerm || translate('lbl_Addon');
    if (mode === 'create') this.startNew(details);
  }

  /** Puts a stored booking's price into the form, in place of the present values. */
  fill(details: BookingDetailObject): void {
    const booking = details.BookingDetails;
    if (!booking) return;
    this.offerPrices([storedPriceOption(booking)]);
    this.discounts.fill(this.discountsOnOffer(details), booking);
    this.addonOffer.set(details.Addons ?? {});
    this.addons.setBooked(booking.AddonsBooked);
    this.mayEditStoredDiscounts.set(!!booking.AllowDiscountEdit);
    this.fixed.set({
      total: Number(booking.TransactionPrice) || 0,
      discount: Number(booking.Discount) || undefined,
    });
  }

  /** Offers the unit's changed prices and picks none of them. Discounts and add-ons stay. */
  reloadPriceField(fields: readonly UnitDetailField[] | null | undefined): void {
    this.prices.set(priceOptions(fields));
    this.price.set(undefined);
    this.priceMarked.set(true);
    this.updateValues();
  }

  /** Picks one of the unit's prices. A typed discount stays in force. */
  onTransactionPriceChange(id: Id | undefined): void {
    this.price.set(this.prices().find(({ Value }) => sameId(Value, id)));
    this.updateValues();
  }

  /** Takes a typed total. */
  typeTotal(total: number): void {
    this.fixed.update((fixed) => ({ ...fixed, total, isTotalTyped: true }));
  }

  /** Replaces stored and typed figures with the computed ones. Call it after a change of the add-ons. */
  updateValues(): void {
    this.fixed.set({});
  }

  /** The rules that the price fails. */
  check(): FormFault[] {
    if (this.mode === 'edit' || this.price() || !this.prices().length) return [];
    return [{ message: this.translate('mesg_InvalidUnitPrice'), elementId: 'bookingUnitPrice' }];
  }

  /** Which of the unit's prices the booking starts from. Only a new booking is sent with it. */
  chosenPrice(): ChosenPrice {
    return {
      OriginalUnitPrice: this.SelectedTransactionPrice(),
      PriceUsed: this.price()?.order ?? 1,
    };
  }

  /** The price's share of the booking as it is sent. */
  requestValues(): Pick<BookingInfo, 'Price' | 'Discount' | 'Discounts' | 'Addons'> {
    const Discounts = this.discounts.sums().lines.map(({ discount, base, amount }) => ({
      Id: discount.Id,
      OriginalAmount: base,
      DiscountAmount: amount,
    }));
    const Addons = this.addons.lines().map(({ Id, AddOn, AddOnOption, AddonPrice }) => ({
      AddonId: AddOn,
      AddonOptionId: AddOnOption,
      Price: AddonPrice,
      ...(Id ? { Id } : {}),
    }));
    return {
      Price: this.purchasePrice(),
      Discount: this.runningDiscount(),
      Discounts,
      ...(Addons.length > 0 && { Addons }),
    };
  }

  private startNew(details: BookingDetailObject): void {
    this.offerPrices(priceOptions(details.UnitDetail?.Fields));
    this.discounts.start(this.discountsOnOffer(details));
    this.addonOffer.set(details.Addons ?? {});
    if (this.showManageAddons) this.addons.setPreAssigned(details.Addons?.PreAssigned);
  }

  private discountsOnOffer({ UnitDetail }: BookingDetailObject): DiscountItem[] {
    return this.config.EnableDiscount ? (UnitDetail?.UnitDiscounts ?? []) : [];
  }

  private offerPrices(prices: readonly PriceOption[]): void {
    this.prices.set(prices);
    this.price.set(prices[0]);
  }
}
