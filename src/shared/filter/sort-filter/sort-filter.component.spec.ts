import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { FilterItemType, SortDirection } from '#core/constants/list-codes';
import type { FilterChange, FilterItem } from '#core/models/filter';
import { PageNavigator } from '#core/navigation/page-navigator';
import {
  EsalesFilterService,
  type FilterEditorState,
} from '#shared/services/esales-filter.service';
import { SortFilterComponent } from './sort-filter.component';

const rooms = (...chosen: number[]): FilterItem[] => [
  {
    Key: 'Rooms',
    Type: FilterItemType.TAG,
    Values: [1, 2, 3].map((Id) => ({ Id, Selected: chosen.includes(Id) })),
  },
];

async function show(inputs: Record<string, unknown>) {
  const navigate = vi.fn<(link: unknown, state: FilterEditorState) => void>();
  TestBed.configureTestingModule({
    providers: [provideHttpClient(), { provide: PageNavigator, useValue: { open: navigate } }],
  });
  const fixture = TestBed.createComponent(SortFilterComponent);
  const told: (FilterChange | undefined)[] = [];
  fixture.componentInstance.filterChanged.subscribe((change) => told.push(change));
  const set = async (values: Record<string, unknown>) => {
    for (const [name, value] of Object.entries(values)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
  };
  await set(inputs);
  const text = () => (fixture.nativeElement as HTMLElement).textContent ?? '';
  return { fixture, navigate, told, set, text };
}

it('emits every list but the first, and none that it has emitted itself', async () => {
  const { told, set, text } = await show({ filterSupplied: true, filterData: [] });
  expect(told).toEqual([]);
  expect(text()).not.toContain('lbl_Filter');

  await set({ filterData: rooms(2) });
  expect(told[0]).toMatchObject({
    ignoreChanges: true,
    filterForApiFormatted: { Rooms: [2] },
  });
  expect(text()).toContain('(1)');
  await set({ filterData: told[0]?.filterItems });
  expect(told).toHaveLength(1);
  await set({ filterData: undefined });
  expect(told[1]).toBeUndefined();
});

it('emits that the first list was removed', async () => {
  const { told, set } = await show({ filterData: rooms(1) });
  await set({ filterData: undefined });
  expect(told).toEqual([undefined]);
});

it('applies the editor’s filters until it is destroyed', async () => {
  const { fixture, navigate, told } = await show({ filterSupplied: true, filterData: rooms() });
  await fixture.componentInstance.onClickFilter();
  const { filterKey, filterData } = navigate.mock.calls[0]![1];
  expect(filterData).toEqual(rooms());

  const registry = TestBed.inject(EsalesFilterService);
  registry.getFilterSubjectInstance(filterKey).next({ filterItems: rooms(1, 3) });
  expect(told).toMatchObject([{ ignoreChanges: false, filterForApi: [{ Rooms: [1, 3] }] }]);
  await fixture.componentInstance.onClickFilter();
  expect(navigate.mock.calls[1]![1].filterData).toEqual(rooms(1, 3));

  fixture.destroy();
  registry.getFilterSubjectInstance(filterKey).next({ filterItems: rooms() });
  expect(told).toHaveLength(1);
});

it('names the default order of each new list', async () => {
  const order = (Name: string, IsDefault = false) => ({
    Name,
    IsDefault,
    Field: 1,
    Order: SortDirection.ASCENDING,
  });
  const { set, text } = await show({ sortData: [order('Name'), order('Price', true)] });
  expect(text()).toContain(': Price');
  await set({ sortData: [order('Size'), order('Name')] });
  expect(text()).toContain(': Size');
  await set({ sortData: [] });
  expect(text()).not.toContain('lbl_SortBy');
});
