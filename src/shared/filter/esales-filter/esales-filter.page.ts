import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { FilterItemType } from '../../../core/constants/list-codes';
import { NotificationService } from '../../../core/feedback/notification.service';
import type { FilterItem, FilterValue } from '../../../core/models/filter';
import { Keyboard } from '../../../core/platform/keyboard';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { TranslationService } from '../../../core/translation/translation.service';
import { type DateChange, NvDatetimeComponent } from '../../pickers/date-time/date-time.component';
import { PickListService } from '../../pickers/list-search/pick-list.service';
import { EsalesFilterService, type FilterEditorState } from '../../services/esales-filter.service';
import { withoutOfferBubble } from '../../services/page/offer-bubble';
import { inTrail } from '../../services/page/trail';
import { CloseButtonComponent } from '../../ui/close-button/close-button.component';
import { NvRangeComponent } from '../range/range.component';
import { choicesOf, withTicked } from './filter-choices';
import { draftOf, endsBeforeStart, withFirst, withFlipped, withOnly } from './filter-draft';

/** The page on which the user edits the filters of a list. The list learns of it when they are applied. */
@Component({
  selector: 'app-esales-filter',
  imports: [
    CloseButtonComponent,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    NvDatetimeComponent,
    NvRangeComponent,
    TranslatePipe,
  ],
  templateUrl: './esales-filter.page.html',
  styleUrl: './esales-filter.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EsalesFilterPage {
  private readonly history = inject(Location);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly pickList = inject(PickListService);
  private readonly filters = inject(EsalesFilterService);
  private readonly keyboard = inject(Keyboard);

  private readonly extras = inject(Router).currentNavigation()?.extras.state as
    Partial<FilterEditorState> | undefined;

  protected readonly FilterItemType = FilterItemType;
  protected readonly filterItems = signal(draftOf(this.extras?.filterData));
  /** A keyboard would push the button into the middle of the screen. */
  protected readonly showFooter = computed(() => !this.keyboard.shown());

  constructor() {
    inTrail();
    withoutOfferBubble();
  }

  /** Lets the user tick values of a long filter. */
  async onMultiFilterClick(filter: FilterItem): Promise<void> {
    const { entries, grouped } = choicesOf(filter);
    const ticked = await this.pickList.pickSeveral(entries, { title: filter.Title, grouped });
    if (ticked) this.change(withTicked(filter, ticked));
  }

  /** Hands the filters to the list and goes back to it. */
  applyFilter(): void {
    const filterItems = this.filterItems();
    if (filterItems.some(endsBeforeStart)) {
      void this.alerts.showError(this.translation.translate('lbl_DateFilterValidation'));
      return;
    }
    const key = this.extras?.filterKey;
    if (key) this.filters.getFilterSubjectInstance(key).next({ filterItems });
    this.closeFilter();
  }

  /** Goes back and leaves the list as it was. */
  closeFilter(): void {
    this.history.back();
  }

  resetFilter(): void {
    this.filterItems.update((filters) => this.filters.getClearedFilterData(filters));
  }

  protected flip(filter: FilterItem, value: FilterValue): void {
    this.change(withFlipped(filter, value));
  }

  protected choose(filter: FilterItem, value: FilterValue): void {
    this.change(withOnly(filter, value));
  }

  protected takeRange(filter: FilterItem, range: FilterValue): void {
    this.change(withFirst(filter, range));
  }

  protected getFromDate(filter: FilterItem, { date, valid }: DateChange): void {
    this.change(withFirst(filter, { From: (valid && date) || '' }));
  }

  protected getToDate(filter: FilterItem, { date, valid }: DateChange): void {
    this.change(withFirst(filter, { To: (valid && date) || '' }));
  }

  private change(changed: FilterItem): void {
    this.filterItems.update((filters) =>
      filters.map((filter) => (filter.Key === changed.Key ? changed : filter)),
    );
  }
}
