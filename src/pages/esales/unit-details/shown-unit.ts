import { computed, inject, Injectable } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import type { UnitStatus } from '#core/constants/unit-codes';
import { accepted, hasCode, RefusedError } from '#core/functions/reply-codes';
import { sameData } from '#core/functions/same-data';
import type { Id } from '#core/models/id';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { pageProject } from '#domain/projects/selection/page-project';
import { liveUnits } from '#domain/units/live-units';
import type { UnitDetails } from '#domain/units/records/unit-record';
import type { UnitDetailsRouteState } from '#domain/units/unit-links';
import { unitName, unitStatusId, withStatus } from '#domain/units/unit-state';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import { unitDiscounts, unitFacts } from './unit-facts';
import { isSwitchOn, prospectRules, unitRules } from './unit-rules';

interface LoadedUnit {
  unit: UnitDetails;
  holdEndsAt?: number;
}

/** The unit of the page with its project. The values derived from the two may be read once `isLoaded` is true. */
@Injectable()
export class ShownUnit {
  private readonly units = inject(UnitService);
  private readonly statuses = inject(UnitStatuses);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly translation = inject(TranslationService);
  private readonly own = pageProject();
  private unitId?: Id;

  private readonly details = load<LoadedUnit, [{ loader: boolean }]>(() => this.fetch(), {
    loader: ({ loader }) => loader,
    onError: (error) => this.tellFailure(error),
  });
  private readonly live = liveUnits(() => this.details.run({ loader: false }));

  readonly isLoaded = this.details.hasValue;
  /** The last request has failed. */
  readonly failed = this.details.lastFailed;
  readonly name = computed(() => unitName(this.details.value()?.unit));
  readonly project = computed(() => this.own.record()!);
  readonly unit = computed(() => this.details.value()!.unit);
  /** When the hold ends, by this device's clock; none when no countdown runs. */
  readonly holdEndsAt = computed(() => this.details.value()?.holdEndsAt);
  readonly settings = computed(() => this.project().SettingJsonObj?.[0]);
  readonly rules = computed(() => {
    const status = this.statuses.lookup()(unitStatusId(this.unit()));
    const rules = unitRules(this.project(), this.unit(), Number(status?.Id ?? 0));
    return this.rights.isProspect() ? prospectRules(rules) : rules;
  });
  readonly facts = computed(() => unitFacts(this.unit()));
  readonly enableAddons = computed(() => this.offers('ShowManageAddons'));
  /** The project's discounts, then the unit's. None while discounts are off. */
  readonly discountList = computed(() =>
    this.offers('EnableDiscount')
      ? [...(this.settings()?.Discounts ?? []), ...unitDiscounts(this.unit())]
      : [],
  );

  /** What the calculator and the pages of interests are opened with. */
  get routeState(): UnitDetailsRouteState {
    return {
      UnitId: this.unit().Id,
      UnitName: this.name(),
      PriceFields: this.facts().priceFields,
      DiscountList: this.discountList(),
      UnitDetails: this.unit(),
    };
  }

  /** Selects the project, and loads the unit. */
  async open(propertyId: Id, unitId: Id): Promise<void> {
    const [found] = await Promise.all([this.own.open(propertyId), this.statuses.load()]);
    if (!found) return;
    this.unitId = unitId;
    this.live.follow(propertyId);
    await this.getUnitDetails({ loader: true });
  }

  /** Reloads the unit. Resolves with whether that worked; else the displayed data stays. */
  async getUnitDetails({ loader } = { loader: false }): Promise<boolean> {
    return !!this.unitId && this.live.during(this.details.run({ loader }));
  }

  /** Shows a status that the service has agreed to, without loading the unit again. */
  setStatus(status: UnitStatus): void {
    this.details.set({ unit: withStatus(this.unit(), status), holdEndsAt: this.holdEndsAt() });
    // That has dropped a pending reload, which has to run again.
    void this.live.during(Promise.resolve());
  }

  private async fetch(): Promise<LoadedUnit> {
    const reply = await this.units.getUnitDetails({
      Filter: {},
      UnitId: this.unitId!,
      Sort: {},
      IsMarketplace: this.project().isMarketplace,
    });
    const shown = this.details.value();
    if (shown && hasCode(reply, ResponseCode.ZERO_STATE)) return shown;
    const { Unit } = accepted(reply);
    if (!Unit) throw new RefusedError(reply);
    const seconds = Unit.UnitHoldStatusDet?.SecondsLeft ?? 0;
    const unit = { ...Unit, Id: this.unitId! };
    return {
      // The same record leaves the page as it is, with its open cards.
      unit: shown && sameData(shown.unit, unit) ? shown.unit : unit,
      holdEndsAt: seconds > 0 ? Date.now() + seconds * 1000 : undefined,
    };
  }

  private tellFailure(error: unknown): void {
    const isRefusal = error instanceof RefusedError;
    if (isRefusal && hasCode(error.reply, ResponseCode.ZERO_STATE)) return;
    const key = isRefusal ? 'lbl_ErrorLoadUnitDetails' : 'lbl_ErrorLoadUnits';
    this.live.tellOnce(this.translation.translate(key));
  }

  /** An agency offers neither discounts nor add-ons. */
  private offers(name: string): boolean {
    return !this.globals.orgSettings.IsMAgency && isSwitchOn(this.project(), name);
  }
}
