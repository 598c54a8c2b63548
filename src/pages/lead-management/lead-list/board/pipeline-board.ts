import { computed, DOCUMENT, inject, Injectable, signal } from '@angular/core';
import { debounceTime, filter, Subject } from 'rxjs';
import { answered } from '#core/functions/reply-codes';
import { Device } from '#core/platform/device';
import { Viewport } from '#core/platform/viewport';
import type { Lead } from '#domain/leads/lead';
import { LeadService } from '#domain/leads/lead.service';
import { type ListPage, PagedList } from '#shared/page/paged-list';
import { groupsOf, type LoadedGroup, inItsLane } from '../lead-groups';
import { leadListRequest } from '../lead-list-request';
import { HotSpots } from './hot-spots';

/** From this width on a browser shows the lanes side by side. */
const WIDE = 1024;
/** Milliseconds after a first load until the first lane comes into view. */
const FIRST_LANE_DELAY = 2000;

/** The board's lanes, one for each stage, and which of them is in view. */
@Injectable()
export class PipelineBoard {
  private readonly leadService = inject(LeadService);
  private readonly viewport = inject(Viewport);
  private readonly isBrowser = !inject(Device).isNativeApp;
  private readonly canSwipe = !!inject(DOCUMENT).defaultView?.navigator.maxTouchPoints;
  private readonly request = leadListRequest();
  /** Its only page contains the first leads of each stage. */
  private readonly loaded = new PagedList(() => this.getLanes(), { loader: true });
  private readonly inView = signal(0);
  /** Each emits the lane that was in view. */
  private readonly firstLoads = new Subject<number>();
  private readonly reloads = new Subject<void>();

  readonly hotSpots = new HotSpots(this.viewport);
  /** The page's header and its chips, which hide while a lane is scrolled. */
  readonly showHeader = signal(true);
  readonly showQuickFilter = signal(true);
  /** Emits when the first lane should come into view after a first load, unless the user has paged by then. */
  readonly firstLaneIsDue = this.firstLoads.pipe(
    debounceTime(FIRST_LANE_DELAY),
    filter((lane) => lane === this.lane()),
  );
  /** Tells when the lanes show the leads of a new filter or order. */
  readonly reloaded = this.reloads.asObservable();
  readonly lanes = this.loaded.shown;
  /** The index of the lane in view. */
  readonly lane = computed(() => Math.max(0, Math.min(this.inView(), this.lanes().length - 1)));
  /** There are no lanes, since they couldn't be loaded. */
  readonly failed = computed(() => this.loaded.failed() && !this.lanes().length);
  /** The lanes are side by side in a row that scrolls, also in a narrow window without touch. */
  readonly isDesktop = computed(
    () => this.isBrowser && (this.viewport.width() >= WIDE || !this.canSwipe),
  );

  /** Loads the lanes. Unless the lane in view is kept, the first one comes into view a little later. */
  async loadSwimmers({ keepLane = false } = {}): Promise<void> {
    if (!(await this.loaded.reload())) return;
    this.reloads.next();
    if (!keepLane) this.firstLoads.next(this.lane());
  }

  /** Loads the same lanes again. They stay when that fails. */
  async refresh(): Promise<void> {
    await this.loaded.refresh();
  }

  /** Brings a neighbour into view, or the lane of an index, if there is one. */
  changeLane(to: 'left' | 'right' | number): void {
    const index = typeof to === 'number' ? to : this.lane() + (to === 'left' ? -1 : 1);
    if (this.lanes()[index]) this.inView.set(index);
  }

  /** Replaces the older record of a lead, or moves the lead to the lane of its new stage. */
  updateItemInThePipeline(lead: Lead): void {
    this.loaded.update((lanes) => inItsLane(lanes, lead));
  }

  private async getLanes(): Promise<ListPage<LoadedGroup>> {
    const request = await this.request(1);
    const Filter = { ...request.Filter, stage: [] };
    const reply = await this.leadService.getLeadPipeLine({ ...request, Filter });
    const { LeadsLists } = reply.LeadsLists?.length ? reply : answered(reply);
    return { items: groupsOf(LeadsLists) };
  }
}
