import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { EditAction } from '#core/constants/form-codes';
import type { MenuOption } from '#core/models/menu-option';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import type { LeadUnitInterest } from '#domain/units/records/interest-records';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { LeadInterests } from '../state/lead-interests';
import { LeadProject } from '../state/lead-project';

/** The units that the lead is interested in, a card for each. */
@Component({
  selector: 'app-units-tab',
  imports: [LoadFailureComponent, NvEllipsisMenuComponent, NvZeroStateComponent, TranslatePipe],
  templateUrl: './units-tab.component.html',
  styleUrl: './units-tab.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitsTabComponent {
  protected readonly interests = inject(LeadInterests);
  private readonly project = inject(LeadProject);
  private readonly translation = inject(TranslationService);

  protected readonly menu: MenuOption[] = [
    { value: EditAction.Edit, text: this.translation.translate('lbl_Edit') },
    { value: EditAction.Delete, text: this.translation.translate('lbl_Delete') },
  ];

  protected readonly noInterests = computed<ZeroStateData>(() => ({
    titleIcon: 'owicon-total-units',
    title: this.translation.translate('lbl_Unitinterest_Zero_Title'),
    body: this.translation.translate('lbl_Unitinterest_Zero_Desc'),
    actionType: this.project.takesInterests() ? ZeroStateActionType.BUTTON : 0,
    actionText: this.translation.translate('btn_AddUnitInterest'),
  }));

  protected act({ value }: MenuOption, interest: LeadUnitInterest): void {
    if (value === EditAction.Edit) void this.interests.edit(interest);
    else void this.interests.confirmDelete(interest);
  }
}
