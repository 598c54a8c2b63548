import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { FilterItemType as Kind, SortDirection } from '../../core/constants/list-codes';
import type { FilterChange, FilterItem, FilterValue } from '../../core/models/filter';
import { SortFilterComponent } from '../filter/sort-filter/sort-filter.component';
import { NvFilterButtonComponent } from '../ui/filter-button/filter-button.component';
import {
  NvQuickFilterComponent,
  type QuickFilter,
  type QuickFilterData,
} from '../ui/quick-filter/quick-filter.component';

const values = (names: string): FilterValue[] =>
  names.split(', ').map((Value, index) => ({ Id: index + 1, Value }));

/** The filter bar in its forms, the editor behind it, and the small filter widgets. */
@Component({
  selector: 'app-filter-showcase',
  imports: [
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    NvFilterButtonComponent,
    NvQuickFilterComponent,
    SortFilterComponent,
  ],
  templateUrl: './filter.showcase.html',
  styles: `
    section {
      margin-top: var(--nv-5);
    }

    .dark {
      padding-inline: var(--nv-3);
      border-radius: var(--nv-r-card);
      background: var(--nv-dark);
    }
  `,
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FilterShowcaseComponent {
  protected readonly sorts = ['Latest project', 'Project name', 'Location'].map((Name, Field) => ({
    Name,
    Field,
    Order: SortDirection.ASCENDING,
    IsDefault: Field === 1,
  }));
  protected readonly filters: FilterItem[] = [
    {
      Key: 'Location',
      Title: 'Location',
      Type: Kind.MULTI_SELECTION,
      Values: values('Harbour East, South Bay, North Hill, West Vale').map((value, index) => ({
        ...value,
        ParentId: index < 2 ? 1 : 2,
        ParentName: index < 2 ? 'Coast' : 'Country',
      })),
    },
    {
      Key: 'UnitType',
      Title: 'Unit type',
      Type: Kind.MULTI_SELECTION,
      Values: values('A1, A2, B1, B2, Penthouse'),
    },
    {
      Key: 'Price',
      Title: 'Price',
      Type: Kind.RANGE,
      Values: [
        {
          Min: 0,
          Max: 5_000_000,
          SelectedMax: 2_500_000,
          Prefix: true,
          CultureInfo: 'en-SG',
          CurrencyCode: 'SGD',
          CurrencySymbol: 'S$',
        },
      ],
    },
    {
      Key: 'Area',
      Title: 'Size',
      Type: Kind.RANGE,
      Values: [{ Min: 40, Max: 212.4, Suffix: 'sqm' }],
    },
    {
      Key: 'Bedrooms',
      Title: 'Bedrooms',
      Type: Kind.TAG,
      Values: values('1, 2, 3, 4, 5'),
    },
    { Key: 'BookedOn', Type: Kind.DATE, Values: [{ From: '', To: '' }] },
    {
      Key: 'ShowOnlyAvailableUnit',
      Title: '',
      Type: Kind.TOGGLE,
      Values: values('Only available units'),
    },
  ];

  protected readonly chips = signal<QuickFilterData>({
    filters: [
      { Id: 1, Name: 'My leads' },
      { Id: 2, Name: 'Hot' },
      { Id: 3, Name: 'No upcoming task' },
      { Id: 4, Name: 'Overdue' },
      { Id: 5, Name: 'Viewing booked' },
    ],
    allSelected: [{ Id: 1 }],
  });

  /** What the last touched widget reported. */
  protected readonly report = signal('');

  protected tellFilter(change: FilterChange | undefined): void {
    this.report.set(JSON.stringify(change?.filterForApiFormatted ?? {}));
  }

  protected flip({ selected }: { selected: QuickFilter }): void {
    this.chips.update(({ filters, allSelected }) => ({
      filters,
      allSelected: selected.selected
        ? [...allSelected, selected]
        : allSelected.filter((chip) => chip.Id !== selected.Id),
    }));
  }
}
