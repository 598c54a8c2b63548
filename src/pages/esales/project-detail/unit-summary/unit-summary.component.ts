import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
} from '@angular/core';
import { Router } from '@angular/router';
import { RoutePaths } from '../../../../core/constants/route-paths';
import { UnitStatus } from '../../../../core/constants/unit-codes';
import { fillRoute } from '../../../../core/functions/routes';
import { GlobalService } from '../../../../core/state/global.service';
import { TranslatePipe } from '../../../../core/translation/translate.pipe';
import type { ProjectRecord } from '../../../../domain/projects/records/project-record';
import type { UnitSummary } from '../../../../domain/projects/records/replies';
import { NvWidgetLoadingComponent } from '../../../../shared/ui/widget-loading/widget-loading.component';
import { NvZeroStateComponent } from '../../../../shared/ui/zero-state/zero-state.component';
import { OpenProject } from '../open-project';
import { NvCircularProgressComponent } from './circular-progress.component';
import { UnitFigures } from './unit-figures';
import { UnitNews } from './unit-news';

/** Icons that may stand before how a type sells. */
const salesIcons = ['owicon-down-circled', 'owicon-cancel-circled'];

/** How many units of each type are free now, and the way to them. */
@Component({
  selector: 'app-unit-summary',
  imports: [
    NvCircularProgressComponent,
    NvWidgetLoadingComponent,
    NvZeroStateComponent,
    TranslatePipe,
  ],
  providers: [UnitFigures, UnitNews],
  templateUrl: './unit-summary.component.html',
  styleUrl: './unit-summary.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitSummaryComponent implements OnInit {
  readonly project = input.required<ProjectRecord>();

  protected readonly figures = inject(UnitFigures);
  private readonly news = inject(UnitNews);
  private readonly open = inject(OpenProject);
  private readonly router = inject(Router);
  private readonly isProspect = inject(GlobalService).isProspect;

  /** The user may see how many units are free, not only how many there are. */
  protected readonly showsFree = computed(() => !this.isProspect || this.figures.viewStatus());
  protected readonly hideFloorplanSection = computed(() => !!this.open.menuSetting()?.HideFP);

  ngOnInit(): void {
    this.loadUnitSummary();
    this.news.follow(this.project().Id, () => this.loadUnitSummary());
  }

  protected loadUnitSummary(): void {
    void this.figures.loadUnitSummary(this.project());
  }

  protected salesIcon({ AvailableUnitDesc }: UnitSummary): string | undefined {
    return salesIcons.find((icon) => icon === AvailableUnitDesc?.Icon);
  }

  /** Opens the free units of a type. */
  protected unitSummaryShowAvailUnits({ AvailableUnits, UnitTypeValue }: UnitSummary): void {
    this.open.report('UNITSUMMARY');
    if (!AvailableUnits) return;
    const filter = { UnitType: UnitTypeValue, Status: UnitStatus.AVAILABLE };
    void this.router.navigate([RoutePaths.UNIT_LISTING], { state: { filter } });
  }

  /** Opens the floor plans of a type. */
  protected unitSummaryShowFloorplan({ Floorplans, UnitType }: UnitSummary): void {
    this.open.report('FLOORPLANSUMMARY');
    if (!Floorplans || !UnitType) return;
    const text = this.open.propertyId;
    const route = fillRoute(RoutePaths.FLOOR_PLAN, [{ value: 'id', text }]);
    void this.router.navigateByUrl(`/${route}`, { state: { filter: { UnitType: [UnitType] } } });
  }
}
