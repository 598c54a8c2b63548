import { computed, inject, signal } from '@angular/core';
import { sameId } from '#core/functions/ids';
import { accepted, answered, RefusedError, refusalText } from '#core/functions/reply-codes';
import type { RequestFilter } from '#core/models/filter';
import type { Id } from '#core/models/id';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { liveUnits } from '#domain/units/live-units';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import { hasUnits, withAllItems, withUnits, withUpdates } from './plan-marks';
import type {
  PlanUnitsReply,
  PlanUpdateReply,
  SitePlanQuery,
  SitePlanRecord,
  UnitUpdate,
} from './site-plan-record';

const DEFAULT_POLL_SECONDS = 60;
const PLAN_FAILED = 'getSiteplan error';
const UPDATE_FAILED = 'getSiteplanUpdate error';

/** Thrown when there was no reply to the request for the plan itself, which has an alert of its own. */
class PlanUnreachable extends Error {}

/** A plan with the request that it answers. */
interface Shown {
  query: SitePlanQuery;
  plan: SitePlanRecord;
}

/**
 * Loads site plans with their units, and keeps the one on show up to date. Replies to an earlier plan or filter are
 * dropped. Create it in an injection context.
 */
export class PlanLoader {
  private readonly projects = inject(ProjectService);
  private readonly units = inject(UnitService);
  private readonly statusOf = (code: Id | undefined) => this.units.getStatus(code);
  private readonly shown = signal<Shown | undefined>(undefined);
  /** What the user chose last. It differs from what is shown while it loads, and until a failed filter has loaded. */
  private readonly wanted = signal<SitePlanQuery | undefined>(undefined);

  private readonly chain = load<
    SitePlanRecord,
    [query: SitePlanQuery, loaded?: SitePlanRecord, isRetry?: boolean]
  >((query, loaded) => this.fetchPlan(query, loaded), {
    loader: (_, loaded, isRetry) => !loaded && !isRetry,
    onLoaded: (plan, query) => this.shown.set({ query, plan }),
    onError: (error) => this.fail(error),
  });
  private readonly updates = load((shown: Shown) => this.fetchPresentState(shown), {
    onLoaded: (plan, before) => this.replace(before, plan),
    // A refusal leaves the map as it is, without a message.
    onError: (error) => error instanceof RefusedError || this.live.tellOnce(UPDATE_FAILED),
  });
  private readonly live = liveUnits(() => this.updateData(), {
    pollSeconds: () => Math.max(this.plan()?.RefreshFrequency ?? 0, 0) || DEFAULT_POLL_SECONDS,
  });

  /** The plan on show, its units marked. It stays until the next one has loaded completely. */
  readonly plan = (): SitePlanRecord | undefined => this.shown()?.plan;

  /**
   * The id of the plan on show, or of the one that is to replace it. Not `computed`: if that one fails before its name is
   * drawn, the id is the same as at the last drawing, but the selector must still take its choice back.
   */
  readonly planId = (): Id | undefined => this.wanted()?.SiteplanId;

  /** There is no plan to show, since none could be loaded yet. */
  readonly failed = computed(() => this.chain.lastFailed() && !this.shown());

  /** Starts to follow a project's units. The first filter loads the plan. */
  open({ Id, isMarketplace }: ProjectRecord, SiteplanId: Id): void {
    this.live.follow(Id);
    this.wanted.set({ Filter: {}, PropertyId: Id, SiteplanId, IsMarketplace: isMarketplace });
  }

  /** Loads another plan, or reloads the same one. The filter stays in force. */
  async switchTo(SiteplanId: Id): Promise<void> {
    const wanted = this.wanted();
    if (wanted) await this.request({ ...wanted, SiteplanId });
  }

  /** Repeats the last request. */
  async retry(): Promise<void> {
    const wanted = this.wanted();
    if (wanted) await this.request(wanted);
  }

  /** Leaves only the units that pass a filter on the plan. */
  async filterBy(Filter: RequestFilter): Promise<void> {
    const wanted = this.wanted();
    if (!wanted) return;
    const query = { ...wanted, Filter };
    await this.request(query, this.loadedFor(query));
  }

  private async request(query: SitePlanQuery, loaded?: SitePlanRecord): Promise<void> {
    this.wanted.set(query);
    await this.live.during(this.chain.run(query, loaded));
  }

  /** The plan on show, when only its units need to be asked for. */
  private loadedFor(query: SitePlanQuery): SitePlanRecord | undefined {
    const shown = this.shown();
    if (!sameId(shown?.query.SiteplanId, query.SiteplanId)) return undefined;
    return shown && !hasFilter(query) ? withAllItems(shown.plan) : shown?.plan;
  }

  /** The plan unless it is loaded already, then its units, then their present status. */
  private async fetchPlan(query: SitePlanQuery, loaded?: SitePlanRecord): Promise<SitePlanRecord> {
    const plan = loaded ?? accepted(await this.fetchRecord(query));
    if (!plan.MapJson) return plan;

    const marked = await this.markUnits(plan, query);
    return withUpdates(marked, await this.fetchUpdates(query), this.statusOf);
  }

  /** With a filter, a change may also take units off the plan or bring them back, so all of them are loaded again. */
  private async fetchPresentState({ query, plan }: Shown): Promise<SitePlanRecord> {
    return hasFilter(query)
      ? this.fetchPlan(query, plan)
      : withUpdates(plan, await this.fetchUpdates(query), this.statusOf);
  }

  private async markUnits(plan: SitePlanRecord, query: SitePlanQuery): Promise<SitePlanRecord> {
    const { Units } = answered(await this.projects.getFilteredUnits<PlanUnitsReply>(query));
    return Units || hasFilter(query) ? withUnits(plan, Units ?? [], this.statusOf) : plan;
  }

  private fetchRecord(query: SitePlanQuery): Promise<SitePlanRecord> {
    return this.projects.getSitePlan<SitePlanRecord>(query).catch(() => {
      throw new PlanUnreachable();
    });
  }

  private async fetchUpdates(query: SitePlanQuery): Promise<UnitUpdate[]> {
    const reply = await this.projects.getSitePlanUpdate<PlanUpdateReply>(query);
    return answered(reply).UnitUpdates ?? [];
  }

  /** Updates the displayed plan, and repeats the request for the one that the user wants to see instead. */
  private async updateData(): Promise<boolean> {
    const [wanted, shown] = [this.wanted(), this.shown()];
    const isUpdated = !shown || !hasUnits(shown.plan) || this.updates.run(shown);
    if (!wanted || wanted === shown?.query) return isUpdated;
    return this.chain.run(wanted, this.loadedFor(wanted), true);
  }

  /** Does nothing if another plan or filter has been displayed since. */
  private replace(before: Shown, plan: SitePlanRecord): void {
    if (this.shown() === before && plan !== before.plan) this.shown.set({ ...before, plan });
  }

  /**
   * Returns to the displayed plan, whose units must never appear under another plan's name. The chosen filter stays.
   */
  private fail(error: unknown): void {
    const query = this.shown()?.query;
    if (query)
      this.wanted.update((wanted) =>
        wanted && wanted.Filter !== query.Filter ? { ...query, Filter: wanted.Filter } : query,
      );
    const isPlan = error instanceof PlanUnreachable || error instanceof RefusedError;
    this.live.tellOnce(refusalText(error) ?? (isPlan ? PLAN_FAILED : UPDATE_FAILED));
  }
}

function hasFilter({ Filter }: SitePlanQuery): boolean {
  return Object.keys(Filter).length > 0;
}
