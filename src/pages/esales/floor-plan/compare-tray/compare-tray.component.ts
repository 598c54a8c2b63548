import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { FloorPlanRecord } from '#domain/projects/floor-plan/floor-plan-record';
import { CloseButtonComponent } from '#shared/ui/close-button/close-button.component';

/** Collects the two floor plans to compare, at the bottom edge of the list. */
@Component({
  selector: 'app-compare-tray',
  imports: [CloseButtonComponent, IonButton, TranslatePipe],
  template: `
    <h2>{{ 'lbl_CompareFloorPlans' | translate }}</h2>
    <app-close-button (click)="closed.emit()" />
    <ul>
      @for (plan of plans(); track plan.Id) {
        <li>
          @if (plan.ImageUrl) {
            <img alt="" [src]="plan.ImageUrl" />
          }
          <b class="nv-cut">{{ plan.Name }}</b>
          <button
            type="button"
            class="nv-tap owicon-cancel-circled-o"
            [attr.aria-label]="('btn_Remove' | translate) + ' ' + plan.Name"
            (click)="removed.emit(plan)"
          ></button>
        </li>
      }
      @if (plans().length < 2) {
        <li class="empty">
          <b>{{ 'lbl_AddAnotherFloorPlans' | translate }}</b>
          <span class="nv-tiny nv-hint">{{ 'lbl_FloorplanType' | translate }}</span>
        </li>
      }
    </ul>
    <ion-button [disabled]="plans().length < 2" (click)="compared.emit()">
      {{ 'lbl_Compare' | translate }}
    </ion-button>
  `,
  styleUrl: './compare-tray.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CompareTrayComponent {
  /** One plan or two. */
  readonly plans = input.required<readonly FloorPlanRecord[]>();
  readonly removed = output<FloorPlanRecord>();
  readonly closed = output();
  readonly compared = output();
}
