import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { EditAction } from '#core/constants/form-codes';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { ShownUnit } from '../shown-unit';
import { NvUnitinterestListItemComponent } from './interest-item.component';
import { UnitInterests } from './unit-interests';

/** The unit's interests, in the service's groups. */
@Component({
  selector: 'app-interest-tab',
  imports: [LoadFailureComponent, NvUnitinterestListItemComponent, NvZeroStateComponent],
  template: `
    @if (interests.failed()) {
      <app-load-failure
        textKey="lbl_ErrorLoadUnitInterest"
        (reload)="interests.loadUnitInterestList()"
      />
    } @else if (interests.groups(); as groups) {
      @for (group of groups; track $index) {
        <section>
          <h2>{{ group.GroupOderText }} ({{ group.GroupData?.length ?? 0 }})</h2>
          <div class="cards">
            @for (interest of group.GroupData; track interest.UnitInterestId) {
              <app-nv-unitinterest-list-item
                [data]="interest"
                [rank]="group.GroupOderText"
                [ellipsisItems]="ellipsisItems()"
                (opened)="interests.view(interest.UnitInterestId)"
                (chosen)="onCardMenuChanged($event, interest.UnitInterestId)"
              />
            }
          </div>
        </section>
      } @empty {
        <app-nv-zero-state [data]="zeroState()" (buttonClicked)="interests.add()" />
      }
    }
  `,
  styleUrl: './tab.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InterestTabComponent {
  private readonly shown = inject(ShownUnit);
  private readonly translation = inject(TranslationService);

  protected readonly interests = inject(UnitInterests);
  protected readonly ellipsisItems = computed(() => [
    { value: EditAction.Edit, text: this.translation.translate('lbl_Edit') },
    { value: EditAction.Delete, text: this.translation.translate('lbl_Delete') },
  ]);
  protected readonly zeroState = computed((): ZeroStateData => ({
    titleIcon: 'owicon-total-units',
    title: this.translation.translate('lbl_Unitinterest_Zero_Title'),
    body: this.translation.translate('lbl_Unitinterest_Zero_Desc'),
    actionType: this.shown.rules().allowToAddUnitInterest ? ZeroStateActionType.BUTTON : 0,
    actionText: this.translation.translate('btn_AddUnitInterest'),
  }));

  protected onCardMenuChanged(action: number, id: Id): void {
    if (action === EditAction.Edit) this.interests.edit(id);
    else void this.interests.remove(id);
  }
}
