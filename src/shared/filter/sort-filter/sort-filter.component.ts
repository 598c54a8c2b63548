import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  linkedSignal,
  type OnInit,
  output,
  untracked,
} from '@angular/core';
import { InOut } from '#core/constants/list-codes';
import { ToastService } from '#core/feedback/toast.service';
import { newGuid } from '#core/functions/ids';
import type { FilterChange, FilterItem, SortOption } from '#core/models/filter';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Overlays } from '#core/platform/overlays';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { GreyScaleDirective } from '#shared/directives/grey-scale.directive';
import { RippleEffectDirective } from '#shared/directives/ripple-effect.directive';
import {
  EsalesFilterService,
  filterEditorLink,
  type FilterEditorState,
} from '#shared/services/esales-filter.service';
import { NvFilterButtonComponent } from '#shared/ui/filter-button/filter-button.component';
import { filterChange } from '#shared/util/request-filter';

/**
 * The bar above a list that sorts and filters it. It emits each filter list that the screen passes in after the first,
 * and each that the user applies: create it with an empty list, and its first output loads the screen.
 */
@Component({
  selector: 'app-sort-filter',
  imports: [GreyScaleDirective, NvFilterButtonComponent, RippleEffectDirective, TranslatePipe],
  templateUrl: './sort-filter.component.html',
  styleUrl: './sort-filter.component.scss',
  host: { '[class]': 'customClass()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SortFilterComponent implements OnInit {
  readonly sortData = input<readonly SortOption[]>([]);
  readonly filterData = input<FilterItem[]>();
  /** A tap opens the editor on `filterData`; otherwise the screen has filters of its own. */
  readonly filterSupplied = input(false, { transform: booleanAttribute });
  /** How many filters are in force, for screens with filters of their own. */
  readonly filterApplied = input<number>();
  /** Shows no way to sort. */
  readonly filterOnly = input(false, { transform: booleanAttribute });
  /** Shows the wide screens' row on all screens. */
  readonly chipsStyle = input(false, { transform: booleanAttribute });
  /** False: the row begins at the edge. */
  readonly padding = input(true, { transform: booleanAttribute });
  /** A style class for the whole bar; "makeWhite" suits dark backgrounds. */
  readonly customClass = input('');

  readonly sortChanged = output<SortOption>();
  /** Undefined when the screen passed in no list. */
  readonly filterChanged = output<FilterChange | undefined>();
  /** The user wants to filter, and the screen has filters of its own. */
  readonly filterClicked = output<void>();

  private readonly navigator = inject(PageNavigator);
  private readonly overlays = inject(Overlays);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly filters = inject(EsalesFilterService);

  private readonly filterKey = newGuid();
  /** The screen's list, until the user applies another. */
  private readonly filterItems = linkedSignal(this.filterData);
  /** The list last emitted to the screen. */
  private reported?: FilterItem[];

  protected readonly selectedSort = linkedSignal<readonly SortOption[], SortOption | undefined>({
    source: this.sortData,
    computation: (options, before) =>
      options.find((option) => option.IsDefault) ?? options[0] ?? before?.value,
  });
  protected readonly sortText = computed(() => this.selectedSort()?.Name ?? '');
  protected readonly applied = linkedSignal(this.filterApplied);
  protected readonly hideFilter = computed(
    () => this.filterSupplied() && !this.filterItems()?.length,
  );
  /** A single choice isn't worth half of the bar. Later lists don't change this. */
  protected disableFilter = false;

  private readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly showsStrip = computed(
    () => !this.filterOnly() && !this.chipsStyle() && !this.isDesktop(),
  );
  protected readonly showsRow = computed(
    () => this.chipsStyle() || (!this.filterOnly() && this.isDesktop()),
  );

  constructor() {
    const applied = this.filters
      .getFilterSubjectInstance(this.filterKey)
      .subscribe(({ filterItems }) => this.emitOutput(filterItems, InOut.OUT));
    inject(DestroyRef).onDestroy(() => {
      applied.unsubscribe();
      this.filters.removeFilterSubject(this.filterKey);
    });
    this.reportNewLists();
  }

  ngOnInit(): void {
    this.disableFilter = hasOneChoice(this.filterData());
  }

  /** Lets the user choose the order of the list. */
  async onClickSort(): Promise<void> {
    if (!this.sortData().length) return this.toasts.presentErrorOrGenericMessage();
    const sheets = await this.overlays.actionSheets();
    const sheet = await sheets.create({
      header: this.translation.translate('lbl_SortBy'),
      cssClass: 'nv-action-sheet',
      buttons: this.sortData().map((option) => ({
        text: option.Name,
        cssClass: this.isSelected(option) ? 'sort-active' : 'sort-inactive',
        htmlAttributes: { role: 'radio', 'aria-checked': String(this.isSelected(option)) },
        handler: () => this.setSelectedSort(option),
      })),
    });
    await sheet.present();
  }

  /** Opens the editor, or lets the screen open its own. */
  async onClickFilter(): Promise<void> {
    if (!this.filterSupplied()) return this.filterClicked.emit();
    const state: FilterEditorState = {
      filterData: this.filterItems() ?? [],
      filterKey: this.filterKey,
    };
    await this.navigator.open(filterEditorLink, state);
  }

  private setSelectedSort(option: SortOption): void {
    this.selectedSort.set(option);
    this.sortChanged.emit(option);
  }

  private isSelected(option: SortOption): boolean {
    return option.Name === this.sortText();
  }

  private reportNewLists(): void {
    let isFirst = true;
    effect(() => {
      const list = this.filterData();
      // A screen may store the emitted list and pass it back in: that isn't a change.
      const isKnown = !!list && list === this.reported;
      if (!isFirst && !isKnown) untracked(() => this.emitOutput(list, InOut.IN));
      isFirst = false;
    });
  }

  private emitOutput(list: FilterItem[] | undefined, from: InOut): void {
    const change = list && filterChange(list, from);
    this.reported = change?.filterItems;
    this.filterItems.set(this.reported);
    if (change) this.applied.set(change.filterForApi.length);
    this.filterChanged.emit(change);
  }
}

function hasOneChoice(filters: readonly FilterItem[] = []): boolean {
  return filters.length === 1 && filters[0]?.Values?.length === 1;
}
