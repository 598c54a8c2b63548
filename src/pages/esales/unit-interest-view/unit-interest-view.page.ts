import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { EditAction } from '#core/constants/form-codes';
import type { Id } from '#core/models/id';
import { leadDetailLink } from '#core/navigation/links';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { NvUploadFileComponent } from '#domain/documents/upload-file/upload-file.component';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import { interestSections } from './interest-sections';
import { ShownInterest } from './shown-interest';

/** A recorded unit interest: the buyer, the cheque, the sales representative and the units by priority. */
@Component({
  selector: 'app-unit-interest-view',
  imports: [
    PAGE_FRAME,
    NgTemplateOutlet,
    NvEllipsisMenuComponent,
    NvUploadFileComponent,
    ScrollHideDirective,
  ],
  providers: [ShownInterest],
  templateUrl: './unit-interest-view.page.html',
  styleUrl: './unit-interest-view.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitInterestViewPage {
  private readonly translation = inject(TranslationService);
  private readonly texts = inject(OrganisationTexts);
  private readonly navigator = pageNavigator();
  private readonly isCrmEnabled = inject(GlobalService).isCRMApplicable();

  protected readonly interest = inject(ShownInterest);
  protected readonly menu = [
    { value: EditAction.Delete, text: this.translation.translate('lbl_Delete') },
  ];

  protected readonly shown = computed(() => {
    const detail = this.interest.detail();
    if (!detail) return undefined;
    const { translate } = this.translation;
    return {
      ...interestSections(detail, this.interest.fields, {
        datePattern: this.texts.datePattern,
        translate,
      }),
      caption: detail.HeaderText,
      leadId: this.isCrmEnabled ? (detail.BuyerData?.['Id'] as Id | undefined) : undefined,
      salesRep: [{ label: translate('txt_Name'), value: detail.AgentName }],
      units: detail.ListUnitName?.map(({ UnitName }, index) => ({
        label: this.texts.priority(index + 1),
        value: UnitName,
      })),
    };
  });

  constructor() {
    addBreadcrumb('lbl_InterestDetail');
  }

  protected navigateToCrm(id: Id): void {
    void this.navigator.open(leadDetailLink.at({ id }));
  }
}
