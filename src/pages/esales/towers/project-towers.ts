import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { ResponseCode } from '#core/constants/response-code';
import { ToastService } from '#core/feedback/toast.service';
import { answered, hasCode, RefusedError } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { sectionCheck } from '#domain/projects/hidden-sections';
import { pageProject } from '#domain/projects/selection/page-project';
import { liveUnits } from '#domain/units/live-units';
import type { StackPlanTableReply, TowerRecord } from '#domain/units/records/stack-table';
import { towerContent, type TowerContent } from '#domain/units/tower-grid-model';
import { keepUnchangedCells, type UnitCellModel } from '#domain/units/unit-cell';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';

/** The towers of the project in a tower page's address. */
@Injectable()
export class ProjectTowers {
  private readonly units = inject(UnitService);
  private readonly statuses = inject(UnitStatuses);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly project = pageProject();
  private readonly mayShow = sectionCheck('HideSP');
  private readonly records = signal<readonly TowerRecord[]>([]);
  private readonly request = load<StackPlanTableReply, ['loader' | 'background']>(
    async () =>
      answered(
        await this.units.getStackPlanTable({ Filter: {}, PropertyId: this.projectId }),
        'UnitStackPlans',
      ),
    {
      loader: (manner) => manner === 'loader' && !this.records().length,
      onLoaded: (reply) => this.take(reply),
      onError: (error) => this.tellFailure(error),
    },
  );
  private readonly live = liveUnits(() => this.request.run('background'), {
    pollSeconds: () => this.request.value()?.RefreshFrequency,
  });

  readonly projectId: Id = inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '';
  readonly hasProject = computed(() => !!this.project.record());
  /** Those with units. */
  readonly towers = this.records.asReadonly();
  /** There is nothing to show, since no request has succeeded yet. */
  readonly failed = computed(() => this.request.lastFailed() && !this.records().length);
  /** The content of each tower. */
  readonly contents = linkedSignal<TowerContent[], readonly TowerContent[]>({
    source: () => this.records().map((tower) => towerContent(tower, this.statuses.list())),
    computation: (towers, before) =>
      towers.map((tower, index) => ({
        ...tower,
        units: keepUnchangedCells(tower.units, before?.value.at(index)?.units),
      })),
  }).asReadonly();

  /** Gets the project and the statuses ready, and follows the units. False when the page can't or may not show them. */
  async open({ embed }: { embed: boolean }): Promise<boolean> {
    if (!(await this.project.open(this.projectId))) return false;
    if (!embed && !this.mayShow(this.project.record())) return false;
    await this.statuses.load();
    this.live.follow(this.projectId);
    return true;
  }

  /** Fetches the towers; those on screen stay if that fails. */
  load(): Promise<boolean> {
    return this.live.during(this.request.run('loader'));
  }

  /** Takes the towers that another page has loaded. */
  adopt(towers: readonly TowerRecord[]): void {
    this.records.set(towers);
  }

  /** The present record of a unit. */
  unit(id: Id): UnitCellModel | undefined {
    const cells = this.contents().flatMap((tower) => tower.units.flat());
    return cells.find((cell) => cell?.Id === id) ?? undefined;
  }

  private take(reply: StackPlanTableReply): void {
    const { Message, UnitStackPlans } = reply;
    const all = hasCode(reply, ResponseCode.PASS) ? UnitStackPlans : undefined;
    const towers = all?.filter((tower) => tower.Units?.length);
    if (towers?.length) return this.records.set(towers);
    this.toast(towers ? this.translation.translate('lbl_NoUnitsYet') : Message);
  }

  private tellFailure(error: unknown): void {
    if (error instanceof RefusedError) this.toast(error.message);
    else this.live.tellOnce(this.translation.translate('lbl_ErrorLoadStackplan'));
  }

  private toast(message: string | null | undefined): void {
    if (message) this.live.tellOnce(message, (text) => this.toasts.presentToast(text));
  }
}
