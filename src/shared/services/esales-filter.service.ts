import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import { RoutePaths } from '#core/constants/route-paths';
import type { FilterItem } from '#core/models/filter';
import { PageLink } from '#core/navigation/page-link';
import { clearedFilters } from '#shared/util/request-filter';

/** What a filter bar passes to the editor page. */
export interface FilterEditorState {
  filterData: FilterItem[];
  /** Names the stream on which the bar waits for the edited list. */
  filterKey: string;
}

export const filterEditorLink = new PageLink<FilterEditorState>(RoutePaths.ESALES_FILTER);

/** What the editor page publishes when the user applies the filters. */
export interface AppliedFilters {
  filterItems: FilterItem[];
}

/** Where filter bars and the editor page meet, since a page can't have a reference to another. */
@Injectable({ providedIn: 'root' })
export class EsalesFilterService {
  private readonly filterSubjects = new Map<string, Subject<AppliedFilters>>();

  /** The stream of a bar; made when it is first asked for. */
  getFilterSubjectInstance(key: string): Subject<AppliedFilters> {
    const subject = this.filterSubjects.get(key) ?? new Subject<AppliedFilters>();
    this.filterSubjects.set(key, subject);
    return subject;
  }

  removeFilterSubject(key: string): void {
    this.filterSubjects.delete(key);
  }

  /** The filters without any choice. Pass them to the bar, which then emits them. */
  getClearedFilterData(filters: readonly FilterItem[]): FilterItem[] {
    return clearedFilters(filters);
  }
}
