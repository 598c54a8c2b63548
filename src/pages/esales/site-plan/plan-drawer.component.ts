import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import type { Id } from '#core/models/id';
import { Viewport } from '#core/platform/viewport';
import { TranslationService } from '#core/translation/translation.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { UnitStatuses } from '#domain/units/unit-statuses';
import { LinkPipe } from '#shared/pipes/link.pipe';
import { DrawerComponent } from '#shared/ui/drawer/drawer.component';
import { NvTabButtonsComponent } from '#shared/ui/tab-buttons/tab-buttons.component';
import { legendOf } from './plan-choices';

type UnitFilters = ProjectRecord['UnitFilterSettings'];

const Tab = { LEGEND: 1, FACILITIES: 2 } as const;

/** The drawer under a site plan: the legend of the units' colours, and the project's facilities. */
@Component({
  selector: 'app-plan-drawer',
  imports: [DrawerComponent, LinkPipe, NvTabButtonsComponent],
  template: `
    <app-drawer #drawer [label]="handleText()">
      <app-nv-tab-buttons
        drawerHead
        noShadow
        [data]="tabData()"
        (click)="drawer.open()"
        (tabChanged)="selectedTab.set($event.key)"
      />
      @if (selectedTab() === Tab.LEGEND) {
        <ul>
          @for (status of legend(); track $index) {
            <li><i [style.background-color]="status.Color"></i>{{ status.Name }}</li>
          }
        </ul>
      } @else {
        <div class="nv-markup" [innerHTML]="project().Facilities | link"></div>
      }
    </app-drawer>
  `,
  styles: `
    ul {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--nv-4) var(--nv-2);
    }

    li {
      display: flex;
      align-items: center;
      gap: 10px;
    }

    i {
      flex: none;
      width: 12px;
      height: 12px;
      border-radius: 50%;
      box-shadow: inset var(--nv-rim);
    }

    @media (min-width: 959px) {
      ul {
        grid-template-columns: repeat(auto-fill, minmax(11rem, 1fr));
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlanDrawerComponent {
  readonly project = input.required<ProjectRecord>();
  /** A plan without units has no legend. */
  readonly hasUnits = input(false);

  private readonly translation = inject(TranslationService);
  private readonly statuses = inject(UnitStatuses);
  private readonly isDesktop = inject(Viewport).isDesktop;

  protected readonly Tab = Tab;
  protected readonly selectedTab = linkedSignal<Id>(() =>
    this.hasUnits() ? Tab.LEGEND : Tab.FACILITIES,
  );
  protected readonly tabData = computed(() => {
    const tab = (key: Id, label: string) => ({
      key,
      value: this.translation.translate(label),
      selected: key === this.selectedTab(),
    });
    const facilities = tab(Tab.FACILITIES, 'lbl_Facilities');
    return this.hasUnits() ? [tab(Tab.LEGEND, 'lbl_UnitStatusLegend'), facilities] : [facilities];
  });
  /** On a wide screen the shut drawer hides its tabs. */
  protected readonly handleText = computed(() =>
    this.isDesktop() ? this.tabData()[0]!.value : undefined,
  );
  /** They stay when a sync brings the project without them. */
  private readonly unitFilters = linkedSignal<UnitFilters, UnitFilters>({
    source: () => this.project().UnitFilterSettings,
    computation: (filters, last) => filters ?? last?.value,
  });
  protected readonly legend = computed(() => legendOf(this.unitFilters(), this.statuses.list()));
}
