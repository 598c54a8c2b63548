import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ListType } from '#core/constants/list-codes';
import type { ListSearchResult, SelectionItem } from '#core/models/selection-item';
import type { NotificationSettings } from '#core/models/user-record';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { DebounceClickDirective } from '#shared/directives/debounce-click.directive';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { ArrowKeysDirective } from '../arrow-keys/arrow-keys.directive';
import { findEntries, findInGroups } from './entry-search';
import { NoticeProjects } from './notice-projects';
import { PickBlocksComponent } from './pick-blocks.component';
import { PickRowsComponent } from './pick-rows.component';
import { type Extent, TickTree } from './tick-tree';

/** Lists with fewer entries need no search. */
const SEARCH_FROM = 6;

/**
 * The modal in which the user chooses from a long list. `PickListService` opens it and reads its result;
 * its ticks are its own, so the caller's entries stay as they were.
 */
@Component({
  selector: 'app-list-search',
  imports: [
    DebounceClickDirective,
    IonContent,
    IonFooter,
    IonHeader,
    IonSearchbar,
    IonTitle,
    IonToolbar,
    NvZeroStateComponent,
    PickBlocksComponent,
    PickRowsComponent,
    TranslatePipe,
  ],
  templateUrl: './list-search.component.html',
  styleUrl: './list-search.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ListSearchComponent {
  readonly data = input<readonly SelectionItem[]>([]);
  readonly type = input<ListType>(ListType.SINGLE);
  readonly title = input<string>();
  /** Returned unchanged. */
  readonly category = input<unknown>();
  /** True shows the title alone and a close mark; with notice settings the user can save, too. */
  readonly apiData = input<true | NotificationSettings>();
  /** "bookingFormField" shows a close mark. */
  readonly openFromComponent = input<string>();
  readonly forceHideSearchbar = input<boolean>();

  readonly closeModal = modalCloser<ListSearchResult<unknown>>();
  private readonly translation = inject(TranslationService);
  private readonly notices = inject(NoticeProjects);
  private readonly viewport = inject(Viewport);
  private readonly rows = viewChild(PickRowsComponent);
  private readonly blocks = viewChild(ArrowKeysDirective);
  private readonly searchbar = viewChild(IonSearchbar);

  protected readonly search = signal('');
  protected readonly isGrouped = computed(() => this.type() === ListType.MULTI_GROUP);
  protected readonly ticks = linkedSignal(() => TickTree.of(this.data(), this.isGrouped()));
  /** The user has chosen or ticked something. */
  private listClicked = false;

  protected readonly ListType = ListType;
  protected readonly isMulti = computed(() => this.type() === ListType.MULTI || this.isGrouped());
  protected readonly filteredItems = computed(() => {
    if (!this.search()) return this.data();
    return (this.isGrouped() ? findInGroups : findEntries)(this.data(), this.search());
  });
  protected readonly isIndeterminate = computed(() => this.ticks().extent === 'some');
  /** Stays set when a single entry is unticked, so that the next tap on the box clears the others. */
  protected readonly checkAll = linkedSignal<Extent, boolean>({
    source: () => this.ticks().extent,
    computation: (extent, before) =>
      extent === 'some' ? (before?.value ?? false) : extent === 'all',
  });

  protected readonly hasCloseMark = computed(
    () => !!this.apiData() || this.openFromComponent() === 'bookingFormField',
  );
  protected readonly heading = computed(() => {
    const title = this.title();
    if (!title) return this.translation.translate('lbl_SelectProject');
    return this.apiData() ? title : `${this.translation.translate('txt_Select')} ${title}`;
  });
  /** The groups of a single choice are few, and stay whole. */
  protected readonly hasSearch = computed(
    () =>
      !this.forceHideSearchbar() &&
      this.type() !== ListType.SINGLE_GROUP &&
      this.data().length >= SEARCH_FROM,
  );
  /** What the save button sends; without it there is none. An empty list would unsilence all projects. */
  protected readonly settings = computed(() => {
    const given = this.apiData();
    return typeof given === 'object' && this.isMulti() && this.data().length ? given : undefined;
  });

  constructor() {
    setUpModal(() => this.dismiss());
  }

  /** On phones a keyboard would hide half the list. */
  protected ionViewDidEnter(): void {
    const searchbar = this.searchbar();
    if (searchbar && this.viewport.isDesktop()) void searchbar.setFocus();
    else (this.rows() ?? this.blocks())?.focus();
  }

  filterItem(search: string | null | undefined): void {
    this.search.set(search?.trim() ?? '');
  }

  /** Moves the focus from the search box to the list; on phones this closes the keyboard. */
  protected toRows(event: Event): void {
    event.preventDefault();
    this.rows()?.focus();
  }

  /** Chooses an entry of a single choice, which closes the modal. */
  onRadioChecked(entry: SelectionItem): void {
    if (entry.disable) return;
    this.close([{ ...entry, checked: true }]);
  }

  /** Toggles an entry; a group toggles all its entries, even those that a search hides. */
  onChecked(entry: SelectionItem): void {
    this.listClicked = true;
    this.ticks.update((ticks) => ticks.toggle(entry));
  }

  /** Ticks all entries, or none. */
  onSelectAll(): void {
    this.listClicked = true;
    this.ticks.update((ticks) => ticks.setAll(!this.checkAll()));
  }

  /** Closes the modal with what is ticked; with nothing when the user has changed nothing. */
  dismiss(): void {
    if (!this.listClicked) return this.closeModal({});
    const { extent, ticked } = this.ticks();
    // All and none mean the same to a filter; the role tells them apart.
    this.close(
      extent === 'some' ? ticked.map((entry) => ({ ...entry, checked: true })) : [],
      extent,
    );
  }

  /** Saves the unticked projects as those that stay silent. */
  async submit(settings: NotificationSettings): Promise<void> {
    const Property = this.ticks().unticked.map((entry) => entry.value);
    const changed = { ...settings, Property };
    if (await this.notices.save(changed)) this.close(changed);
  }

  private close<T>(selectedData: T, extent?: Extent): void {
    const data = { type: this.type(), selectedData, category: this.category() };
    const result: ListSearchResult<T> = { data };
    this.closeModal(result, extent);
  }
}
