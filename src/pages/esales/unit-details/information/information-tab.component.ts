import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { sameData } from '#core/functions/same-data';
import { fillText } from '#core/functions/texts';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import type { DiscountItem } from '#domain/pricing/discounts';
import {
  type DefinitionListData,
  type DefinitionListItem,
  NvDefinitionListComponent,
} from '../definition-list/definition-list.component';
import { ShownUnit } from '../shown-unit';
import { UnitMenu } from '../unit-menu';
import { AddonCardComponent } from './addon-card.component';
import { DetailCardComponent } from './detail-card.component';
import { LoanCardComponent } from './loan-card.component';
import { PriceCardComponent } from './price-card.component';

/** The cards that describe the unit. */
@Component({
  selector: 'app-information-tab',
  imports: [
    AddonCardComponent,
    DetailCardComponent,
    LoanCardComponent,
    NvDefinitionListComponent,
    PriceCardComponent,
  ],
  template: `
    @if (shown.facts().priceFieldsForDisplay.length) {
      <app-price-card />
      @if (shown.settings()?.EnableHlpa) {
        <app-loan-card />
      }
    }
    @if (shown.facts().detailFields.length) {
      <app-detail-card [rows]="shown.facts().detailFields" />
    }
    @if (remarkData(); as remark) {
      <app-nv-definition-list [data]="remark" (itemButtonClicked)="menu.UpdateRemark()" />
    }
    @if (shown.rules().isAvailableUnit) {
      @if (discountData(); as discounts) {
        <app-nv-definition-list [data]="discounts" />
      }
      @if (shown.enableAddons() && shown.unit().AvailableAddonsCount) {
        <app-addon-card />
      }
    }
  `,
  styleUrl: './information-tab.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InformationTabComponent {
  private readonly rights = inject(Rights);
  private readonly translation = inject(TranslationService);

  protected readonly shown = inject(ShownUnit);
  protected readonly menu = inject(UnitMenu);
  // Compared by their content, since a card that gets new data folds up: each reload would close it while the user
  // reads.
  protected readonly remarkData = computed(() => this.remark(), { equal: sameData });
  protected readonly discountData = computed(() => this.discounts(), { equal: sameData });

  private remark(): DefinitionListData | undefined {
    const text = this.shown.unit().Remarks;
    if (!text || this.rights.isProspect()) return undefined;
    return {
      title: this.translation.translate('lbl_Remarks'),
      expand: { expanded: this.menu.isRemarkExpanded() },
      list: [{ text }],
      buttonLabel: this.translation.translate('lbl_Edit'),
      buttonCls: 'owicon-edit',
    };
  }

  private discounts(): DefinitionListData | undefined {
    const discounts = this.shown.discountList();
    if (!discounts.length) return undefined;
    return {
      title: fillText(this.translation.translate('mesg_DiscountTitle'), {
        count: discounts.length,
      }),
      expand: { expanded: false },
      list: discounts.map((discount) => this.entryOf(discount)),
    };
  }

  private entryOf(discount: DiscountItem): DefinitionListItem {
    const { Title, ApplyDefault, QuantumFormated, ExpiryDate: date } = discount;
    const mark = ApplyDefault ? ` (${this.translation.translate('mesg_DefaultKeyword')})` : '';
    return {
      dt: `${Title}${mark}: ${QuantumFormated}`,
      dd: date && fillText(this.translation.translate('mesg_DiscountExpiryText'), { date }),
    };
  }
}
