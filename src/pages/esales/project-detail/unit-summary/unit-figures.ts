import { computed, inject, Injectable, signal } from '@angular/core';
import { answered } from '#core/functions/reply-codes';
import { sameData } from '#core/functions/same-data';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import type { UnitSummary } from '#domain/projects/records/replies';
import { liveUnits } from '#domain/units/live-units';
import { load } from '#shared/page/load';

/** The number of types shown until the user asks for all. */
const FEW = 6;

/** How many units of each type are free, kept up to date. */
@Injectable()
export class UnitFigures {
  private readonly projects = inject(ProjectService);
  private readonly translation = inject(TranslationService);

  private project?: ProjectRecord;
  private readonly all = signal<readonly UnitSummary[]>([]);
  private readonly expanded = signal(false);
  private readonly summary = load(
    async ({ Id, isMarketplace }: ProjectRecord) =>
      answered(
        await this.projects.getUnitSummary({ PropertyId: Id, IsMarketplace: isMarketplace }),
      ),
    {
      onLoaded: (reply) => this.take(reply.UnitSummaryList),
      onError: () => this.live.tellOnce(this.translation.translate('lbl_ErrorLoadUnitSummary')),
    },
  );
  private readonly live = liveUnits(() => this.summary.run(this.project!));

  readonly loading = this.summary.isLoading;
  readonly error = this.summary.lastFailed;
  /** Prospects see how many units are free. */
  readonly viewStatus = computed(() => !!this.summary.value()?.ViewStatus);
  readonly unitSummaryExpanded = this.expanded.asReadonly();
  readonly hasMore = computed(() => this.all().length > FEW);
  /** The types to show. */
  readonly unitSummaryData = computed(() =>
    this.expanded() ? this.all() : this.all().slice(0, FEW),
  );

  /** Shows all types, or the first few. */
  showUnitSummaryItems(all: boolean): void {
    this.expanded.set(all);
  }

  /** Starts to follow a project's units. */
  follow(project: ProjectRecord): void {
    this.project = project;
    this.live.follow(project.Id);
    this.reload();
  }

  /** Fetches the figures; the present ones stay until new ones have loaded. */
  reload(): void {
    if (this.project) void this.live.during(this.summary.run(this.project));
  }

  private take(list: readonly UnitSummary[] | null | undefined): void {
    // The reload may only have checked for missed changes: then an open list stays open.
    if (!list || sameData(list, this.all())) return;
    this.all.set(list);
    this.expanded.set(false);
  }
}
