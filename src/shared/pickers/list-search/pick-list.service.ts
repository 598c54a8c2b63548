import { inject, Injectable } from '@angular/core';
import { ListType } from '#core/constants/list-codes';
import { type ModalResult, Modals } from '#core/modals/modals';
import type { ListSearchResult, SelectionItem } from '#core/models/selection-item';
import { ListSearchComponent } from './list-search.component';
import { choices, type Extent } from './tick-tree';

/** The display options of a pick list; they are described in the modal. */
export interface PickListOptions {
  /** Translated. */
  title?: string;
  /** The entries are listed under their groups. */
  grouped?: boolean;
  apiData?: true;
  openFromComponent?: 'bookingFormField';
  forceHideSearchbar?: boolean;
  /** Style class of the modal; "modal-large" for long lists. */
  styleClass?: string;
}

/** What the user left ticked. A filter may read both "all" and "none" as no restriction. */
export interface Ticked<T> {
  extent: Extent;
  /** Copies of the ticked entries, without their groups. */
  entries: T[];
}

/** Lets the user choose from a list. The caller's entries stay as they are; `checked` says what is chosen so far. */
@Injectable({ providedIn: 'root' })
export class PickListService {
  private readonly modals = inject(Modals);

  /** Returns a copy of the chosen entry; nothing when the list was closed without a choice. */
  async pickOne<T extends SelectionItem>(
    entries: readonly T[],
    options: PickListOptions = {},
  ): Promise<T | undefined> {
    const type = options.grouped ? ListType.SINGLE_GROUP : ListType.SINGLE;
    const { data } = await this.open(entries, type, options);
    return data?.data?.selectedData[0];
  }

  /** Returns the entries ticked at the end; nothing when the list was closed without a change. */
  async pickSeveral<T extends SelectionItem>(
    entries: readonly T[],
    options: PickListOptions = {},
  ): Promise<Ticked<T> | undefined> {
    const type = options.grouped ? ListType.MULTI_GROUP : ListType.MULTI;
    const { data, role } = await this.open(entries, type, options);
    if (!data?.data) return undefined;
    if (role !== 'all') return { extent: role as Extent, entries: data.data.selectedData };
    const all = choices(entries, options.grouped).map((entry) => ({ ...entry, checked: true }));
    return { extent: 'all', entries: all };
  }

  private open<T extends SelectionItem>(
    data: readonly T[],
    type: ListType,
    options: PickListOptions,
  ): Promise<ModalResult<ListSearchResult<T[]>>> {
    const { title, apiData, openFromComponent, forceHideSearchbar, styleClass } = options;
    const inputs = { data, type, title, apiData, openFromComponent, forceHideSearchbar };
    const result = this.modals.ask(ListSearchComponent, inputs, { styleClass });
    return result as Promise<ModalResult<ListSearchResult<T[]>>>;
  }
}
