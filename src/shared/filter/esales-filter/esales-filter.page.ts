import {
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  computed,
  ElementRef,
  inject,
  signal,
} from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { FilterItemType } from '#core/constants/list-codes';
import { NotificationService } from '#core/feedback/notification.service';
import type { FilterItem, FilterValue } from '#core/models/filter';
import { Keyboard } from '#core/platform/keyboard';
import { TranslationService } from '#core/translation/translation.service';
import { endEntry } from '#shared/fields/end-entry';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { withoutOfferBubble } from '#shared/page/offer-bubble';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { opensSeparately, pageState } from '#shared/page/page-state';
import {
  type DateChange,
  NvDatetimeComponent,
} from '#shared/pickers/date-time/date-time.component';
import { PickListService } from '#shared/pickers/list-search/pick-list.service';
import { EsalesFilterService, filterEditorLink } from '#shared/services/esales-filter.service';
import { NvRangeComponent } from '../range/range.component';
import { choicesOf, withTicked } from './filter-choices';
import { dateFault, draftOf, withFirst, withFlipped, withOnly } from './filter-draft';

/** The page on which the user edits the filters of a list. The list is updated when they are applied. */
@Component({
  selector: 'app-esales-filter',
  imports: [PAGE_FRAME, IonFooter, NvDatetimeComponent, NvRangeComponent],
  templateUrl: './esales-filter.page.html',
  styleUrl: './esales-filter.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EsalesFilterPage {
  private readonly navigator = pageNavigator();
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly pickList = inject(PickListService);
  private readonly filters = inject(EsalesFilterService);
  private readonly keyboard = inject(Keyboard);
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly view = inject(ChangeDetectorRef);

  private readonly extras = pageState(filterEditorLink)();

  protected readonly FilterItemType = FilterItemType;
  protected readonly filterItems = signal(draftOf(this.extras?.filterData));
  /** A keyboard would push the button into the middle of the screen. */
  protected readonly showFooter = computed(() => !this.keyboard.shown());

  constructor() {
    addBreadcrumb();
    opensSeparately(filterEditorLink);
    withoutOfferBubble();
  }

  /** Lets the user tick values of a long filter. */
  async onMultiFilterClick(filter: FilterItem): Promise<void> {
    const { entries, grouped } = choicesOf(filter);
    const ticked = await this.pickList.pickSeveral(entries, { title: filter.Title, grouped });
    if (ticked) this.change(withTicked(filter, ticked));
  }

  /** Passes the filters to the list and returns to it. */
  applyFilter(): void {
    endEntry(this.page);
    const filterItems = this.filterItems();
    const fault = dateFault(filterItems);
    if (fault) return void this.alerts.showError(this.translation.translate(fault));
    const key = this.extras?.filterKey;
    if (key) this.filters.getFilterSubjectInstance(key).next({ filterItems });
    this.closeFilter();
  }

  /** Goes back and leaves the list as it was. */
  closeFilter(): void {
    this.navigator.back();
  }

  resetFilter(): void {
    endEntry(this.page);
    // A date field shows a value from here only when it differs from the last one that it got.
    this.view.detectChanges();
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

  protected getFromDate(filter: FilterItem, { date }: DateChange): void {
    this.change(withFirst(filter, { From: date ?? '' }));
  }

  protected getToDate(filter: FilterItem, { date }: DateChange): void {
    this.change(withFirst(filter, { To: date ?? '' }));
  }

  private change(changed: FilterItem): void {
    this.filterItems.update((filters) =>
      filters.map((filter) => (filter.Key === changed.Key ? changed : filter)),
    );
  }
}
