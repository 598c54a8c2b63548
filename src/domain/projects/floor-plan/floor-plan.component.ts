import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { NvImageViewerComponent } from '../image-viewer/image-viewer.component';
import { availabilityText, type FloorPlanRecord } from './floor-plan-record';

/** The card of a floor plan: its picture, size and price, and how many of its units are left. */
@Component({
  selector: 'app-floor-plan',
  imports: [IonCheckbox, NvImageViewerComponent, TranslatePipe],
  templateUrl: './floor-plan.component.html',
  styleUrl: './floor-plan.component.scss',
  host: { class: 'nv-card', '[class.compare]': 'compare()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FloorPlanComponent {
  readonly floorPlan = input.required<FloorPlanRecord>();
  /** The card is part of a comparison: it has no check box, and on a wide screen a larger picture. */
  readonly compare = input(false, { transform: booleanAttribute });
  /** The check box was changed; the plan comes with its new `Selected`. */
  readonly selected = output<FloorPlanRecord>();
  /** The user wants to see the plan's available units. */
  readonly unitListingLink = output<FloorPlanRecord>();

  private readonly rights = inject(Rights);
  private readonly translation = inject(TranslationService);

  protected readonly totalUnitLeftText = computed(() =>
    availabilityText(this.floorPlan(), this.rights.isProspect(), this.translation.translate),
  );
  protected readonly priceCaption = computed(() =>
    this.floorPlan().PriceRange?.includes('-') ? 'lbl_PriceRange' : 'lbl_Price',
  );

  protected onSelected(Selected: boolean): void {
    this.selected.emit({ ...this.floorPlan(), Selected });
  }
}
