import { computed, inject, signal } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { sameId } from '#core/functions/ids';
import { accepted, answered, hasCode, RefusedError } from '#core/functions/reply-codes';
import type { RequestFilter } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { liveUnits } from '#domain/units/live-units';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import { hasUnits, leavesOutUnit, withAllItems, withUnits, withUpdates } from './plan-marks';
import type {
  PlanUnitsReply,
  PlanUpdateReply,
  SitePlanQuery,
  SitePlanRecord,
  UnitUpdate,
} from './site-plan-record';

const DEFAULT_POLL_SECONDS = 60;

/** Thrown when the plan itself got no reply, which has an alert of its own. */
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
  /** What the user chose last. It differs from what is shown while it loads, and after that has failed. */
  private wanted?: SitePlanQuery;

  private readonly chain = load(
    (query: SitePlanQuery, held?: SitePlanRecord) => this.fetchPlan(query, held),
    {
      loader: (_, held) => !held,
      onLoaded: (plan, query) => this.show({ query, plan }),
      onError: (error) => this.report(error),
    },
  );
  private readonly updates = load((shown: Shown) => this.fetchPresentState(shown), {
    onLoaded: (plan, before) => this.replace(before, plan),
    onError: (error) => this.report(error),
  });
  private readonly live = liveUnits(() => this.updateData(), {
    pollSeconds: () => Math.max(this.plan()?.RefreshFrequency ?? 0, 0) || DEFAULT_POLL_SECONDS,
  });

  /** The plan on show, its units marked. It stays until the next one has arrived whole. */
  readonly plan = (): SitePlanRecord | undefined => this.shown()?.plan;

  /** There is no plan to show, since none could be loaded yet. */
  readonly failed = computed(() => this.chain.failed() && !this.shown());

  /** Shows a project's first plan, and follows the project's units from then on. */
  start({ Id, isMarketplace }: ProjectRecord, SiteplanId: Id): Promise<void> {
    this.live.follow(Id);
    return this.request({ Filter: {}, PropertyId: Id, SiteplanId, IsMarketplace: isMarketplace });
  }

  /** Loads another plan, or the same one anew. The filter stays in force. */
  async switchTo(SiteplanId: Id): Promise<void> {
    if (this.wanted) await this.request({ ...this.wanted, SiteplanId });
  }

  /** Sends the last request anew. */
  async retry(): Promise<void> {
    if (this.wanted) await this.request(this.wanted);
  }

  /** Leaves only the units that pass a filter on the plan. */
  async filterBy(Filter: RequestFilter): Promise<void> {
    if (!this.wanted) return;
    const shown = this.shown();
    const held = sameId(shown?.query.SiteplanId, this.wanted.SiteplanId) ? shown?.plan : undefined;
    const query = { ...this.wanted, Filter };
    await this.request(query, held && !hasFilter(query) ? withAllItems(held) : held);
  }

  private async request(query: SitePlanQuery, held?: SitePlanRecord): Promise<void> {
    this.wanted = query;
    await this.live.during(this.chain.run(query, held));
  }

  /** The plan unless it is held, then its units, then how they stand now. */
  private async fetchPlan(query: SitePlanQuery, held?: SitePlanRecord): Promise<SitePlanRecord> {
    const plan = held ?? accepted(await this.fetchRecord(query));
    if (!plan.MapJson) return plan;

    const marked = await this.markUnits(plan, query);
    return withUpdates(marked, await this.fetchUpdates(query), this.statusOf);
  }

  /**
   * A unit that no longer passes the filter may be missing from the updates, and would keep its old colour: sold, yet
   * shown as available. Then the units are asked for again.
   */
  private async fetchPresentState({ query, plan }: Shown): Promise<SitePlanRecord> {
    const updates = await this.fetchUpdates(query);
    const updated = withUpdates(plan, updates, this.statusOf);
    const isInDoubt = hasFilter(query) && leavesOutUnit(updates, plan);
    return isInDoubt ? this.markUnits(updated, query) : updated;
  }

  private async markUnits(plan: SitePlanRecord, query: SitePlanQuery): Promise<SitePlanRecord> {
    const { Units } = judged(await this.projects.getFilteredUnits<PlanUnitsReply>(query), query);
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

  private show(shown: Shown): void {
    this.shown.set(shown);
  }

  /** Asks about the plan on show, so that it stays right even when the switch to another has failed. */
  private async updateData(): Promise<boolean> {
    const shown = this.shown();
    return !shown || !hasUnits(shown.plan) || this.updates.run(shown);
  }

  /** Does nothing when another plan or filter has come on show meanwhile. */
  private replace(before: Shown, plan: SitePlanRecord): void {
    if (this.shown() === before && plan !== before.plan) this.shown.set({ ...before, plan });
  }

  /** A refusal leaves the map as it is, without a word. */
  private report(error: unknown): void {
    if (error instanceof RefusedError) return;
    this.live.tellOnce(
      error instanceof PlanUnreachable ? 'getSiteplan error' : 'getSiteplanUpdate error',
    );
  }
}

function hasFilter({ Filter }: SitePlanQuery): boolean {
  return Object.keys(Filter).length > 0;
}

/** Throws for a refusal. Under a filter, "nothing found" is an answer too: no unit passes. */
function judged<Reply extends ServiceResponse>(reply: Reply, query: SitePlanQuery): Reply {
  return hasFilter(query) && hasCode(reply, ResponseCode.ZERO_STATE) ? reply : accepted(reply);
}
