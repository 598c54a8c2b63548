import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
} from '@angular/core';
import { UnitStatus } from '#core/constants/unit-codes';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { floorPlansLink } from '#domain/projects/project-links';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import type { UnitSummary } from '#domain/projects/records/replies';
import { unitListLink } from '#domain/units/unit-links';
import { NvWidgetLoadingComponent } from '#shared/ui/widget-loading/widget-loading.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { ProjectDetailState } from '../project-detail-state';
import { NvCircularProgressComponent } from './circular-progress.component';
import { UnitFigures } from './unit-figures';

/** The icons that may precede the text on how a type sells. */
const salesIcons = ['owicon-down-circled', 'owicon-cancel-circled'];

/** How many units of each type are free now, with links to them. */
@Component({
  selector: 'app-unit-summary',
  imports: [
    NvCircularProgressComponent,
    NvWidgetLoadingComponent,
    NvZeroStateComponent,
    TranslatePipe,
  ],
  providers: [UnitFigures],
  templateUrl: './unit-summary.component.html',
  styleUrl: './unit-summary.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitSummaryComponent implements OnInit {
  readonly project = input.required<ProjectRecord>();

  protected readonly figures = inject(UnitFigures);
  private readonly detail = inject(ProjectDetailState);
  private readonly navigator = inject(PageNavigator);
  private readonly isProspect = inject(Rights).isProspect;

  /** The user may see how many units are free, not only how many there are. */
  protected readonly showsFree = computed(() => !this.isProspect() || this.figures.viewStatus());
  protected readonly hideFloorplanSection = computed(() => !!this.detail.menuSetting()?.HideFP);

  ngOnInit(): void {
    this.figures.follow(this.project());
  }

  protected salesIcon({ AvailableUnitDesc }: UnitSummary): string | undefined {
    return salesIcons.find((icon) => icon === AvailableUnitDesc?.Icon);
  }

  /** Opens the free units of a type. */
  protected unitSummaryShowAvailUnits({ AvailableUnits, UnitTypeValue }: UnitSummary): void {
    this.detail.report('UNITSUMMARY');
    if (!AvailableUnits) return;
    const filter = { UnitType: UnitTypeValue, Status: UnitStatus.AVAILABLE };
    void this.navigator.open(unitListLink, { filter });
  }

  /** Opens the floor plans of a type. */
  protected unitSummaryShowFloorplan({ Floorplans, UnitType, UnitTypeValue }: UnitSummary): void {
    this.detail.report('FLOORPLANSUMMARY');
    if (!Floorplans || !UnitType) return;
    const link = floorPlansLink.at({ id: this.detail.propertyId });
    // In the filter a type has its name for an id, or the id that it has for the unit list.
    void this.navigator.open(link, { filter: { UnitType: [UnitType, UnitTypeValue ?? UnitType] } });
  }
}
