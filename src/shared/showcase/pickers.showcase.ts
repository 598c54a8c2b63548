import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { StageTerminalStatus } from '../../core/constants/lead-codes';
import { ListType } from '../../core/constants/list-codes';
import type { SelectionItem } from '../../core/models/selection-item';
import { GlobalService } from '../../core/state/global.service';
import { UiUtilService } from '../../core/utility/ui-util.service';
import { NvDropdownComponent } from '../pickers/dropdown/dropdown.component';
import { NvHeaderDropdownComponent } from '../pickers/header-dropdown/header-dropdown.component';
import { ListSearchComponent } from '../pickers/list-search/list-search.component';
import { PickListService } from '../pickers/list-search/pick-list.service';
import {
  type MultiselectEntry,
  MultiselectWithCheckboxComponent,
} from '../pickers/multiselect/multiselect.component';
import type { OtherLeadProperty } from '../pickers/project-selector/other-lead-property';
import { NvProjectSelectorComponent } from '../pickers/project-selector/project-selector.component';

const FIRST_NAMES = ['Mei', 'Daniel', 'Siriporn', 'Priya', 'Arif', 'Hannah', 'Linh', 'Marcus'];
const LAST_NAMES = ['Tan', 'Okafor', 'Wongsawat', 'Raman', 'Hidayat'];

function entries(texts: readonly string[], parent?: SelectionItem): SelectionItem[] {
  const start = Number(parent?.value ?? 0);
  return texts.map((text, index) => ({
    value: start + index + 1,
    text,
    ...(parent && { parentId: parent.value, parentName: parent.text }),
  }));
}

/** All pick lists and choices on one page, for browser tests and for a look. */
@Component({
  selector: 'app-pickers-showcase',
  imports: [
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    MultiselectWithCheckboxComponent,
    NvDropdownComponent,
    NvHeaderDropdownComponent,
  ],
  templateUrl: './pickers.showcase.html',
  styles: `
    section {
      margin-top: var(--nv-6);
    }

    .buttons {
      display: flex;
      flex-wrap: wrap;
      gap: var(--nv-3);
      margin-top: var(--nv-3);
    }

    .nv-fields {
      max-width: 480px;
      margin: var(--nv-5) 0 240px;
    }
  `,
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickersShowcaseComponent {
  private readonly pickList = inject(PickListService);
  private readonly ui = inject(UiUtilService);

  protected readonly ListType = ListType;
  /** What the last touched widget reported. */
  protected readonly report = signal('');

  protected readonly projects = entries(['The Haverley', 'Marlow Quay', 'Lantern Yard']);
  protected readonly people = entries(
    FIRST_NAMES.flatMap((first) => LAST_NAMES.map((last) => `${first} ${last}`)),
  );
  protected readonly discounts: MultiselectEntry[] = [
    { name: 'Early buyer (3%)', selected: true },
    { name: 'Staff (5%)' },
    { name: 'Second unit (2%)' },
    { name: 'Loyalty ($10,000)' },
    { name: 'Launch weekend, paid in full within thirty days (4%)' },
  ];
  protected readonly plans: SelectionItem[] = [
    { value: 100, text: 'The Haverley' },
    ...entries(['Whole site', 'Tower A', 'Tower B'], { value: 100, text: 'The Haverley' }),
    { value: 200, text: 'Others', collapsible: true },
    ...entries(['Gardens', 'Car park, level 1', 'Car park, level 2'], {
      value: 200,
      text: 'Others',
    }),
  ].map((entry) => ({ ...entry, checked: entry.value === 102, disable: entry.value === 103 }));

  private readonly units = Array.from({ length: 5000 }, (_, index) => ({
    value: index,
    text: `#${String(Math.floor(index / 20) + 1).padStart(2, '0')}-${String((index % 20) + 1).padStart(2, '0')}`,
    checked: index === 2710,
    disable: index % 7 === 3,
  }));
  private readonly sources = entries([
    'Walk-in',
    'Website',
    'Newspaper',
    'Referral',
    'Property fair at the harbour front, first weekend of March, stand of the northern agencies',
    'Outdoor advertising',
    'Past buyer',
  ]).map((entry, index) => ({ ...entry, checked: index < 3, greyed: index === 5 }));
  private readonly districts = ['North', 'Harbour', 'Old town'].flatMap((name, index) => {
    const group = { value: (index + 1) * 100, text: name };
    const places = ['Alder Court', 'Fenwick Rise', 'Cressida Road'].map(
      (place) => `${place} ${name}`,
    );
    return [group, ...entries(places, group)];
  });

  constructor() {
    const global = inject(GlobalService);
    global.CrmStageSettings = [
      { Id: 1, Name: 'new enquiry', IconClass: 'owicon-chevron-purple' },
      { Id: 2, Name: 'viewing booked', IconClass: 'owicon-chevron-red' },
    ].map((stage, OrderNo) => ({
      ...stage,
      OrderNo,
      TerminalStatus: StageTerminalStatus.NONTERMINAL,
    }));
    global.CrmStatusSettings = [
      { Id: 1, Name: 'Hot', IconClass: 'owicon-circle', Color: '#9c3200', OrderNo: 1 },
    ];
  }

  protected tell(text: string | undefined): void {
    this.report.set(text ?? 'nothing chosen');
  }

  protected tellDiscounts(list: readonly MultiselectEntry[]): void {
    this.tell(list.flatMap(({ name, selected }) => (selected ? [name] : [])).join(', '));
  }

  protected async pickUnit(): Promise<void> {
    this.tell((await this.pickList.pickOne(this.units, { title: 'unit' }))?.text);
  }

  protected pickSources(): Promise<void> {
    return this.pickSeveral(this.sources, 'sources');
  }

  protected pickDistricts(): Promise<void> {
    return this.pickSeveral(this.districts, 'districts', true);
  }

  protected pickSilentProjects(): Promise<void> {
    const data = this.districts.map((entry) => ({ ...entry, checked: entry.value !== 102 }));
    const apiData = { DisableAlerts: false, DisableAnnouncements: false, Property: [102] };
    const title = 'Projects with notices';
    return this.ui.openModal(ListSearchComponent, {
      data,
      title,
      apiData,
      type: ListType.MULTI_GROUP,
    });
  }

  protected switchLead(): Promise<void> {
    const data: OtherLeadProperty[] = [
      {
        BuyerId: 1,
        PropertyId: 1,
        PropertyName: 'The Haverley',
        StageId: 2,
        StatusId: 1,
        Selected: true,
      },
      { BuyerId: 2, PropertyId: 2, PropertyName: 'Marlow Quay', StageId: 1 },
      { BuyerId: 3, PropertyId: 3, PropertyName: 'Lantern Yard' },
    ];
    return this.ui.openModal(NvProjectSelectorComponent, { data }, (result) =>
      this.tell(result.data?.item.PropertyName),
    );
  }

  private async pickSeveral(
    items: readonly SelectionItem[],
    title: string,
    grouped = false,
  ): Promise<void> {
    const ticked = await this.pickList.pickSeveral(items, { title, grouped });
    const texts = ticked?.entries.map((entry) => entry.text).join(', ');
    this.tell(ticked && `${ticked.extent}: ${texts}`);
  }
}
