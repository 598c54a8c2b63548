import { TitleCasePipe } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ListType } from '#core/constants/list-codes';
import { sameId } from '#core/functions/ids';
import type { SelectionItem } from '#core/models/selection-item';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { PickListService } from '#shared/pickers/list-search/pick-list.service';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { chipLists, type ChipType, type FilterChip, type FilterModel } from '../filter-model';
import type { FilterModalResult } from '../filter.service';
import { FilterDraft, type ListKey, ticked } from './filter-draft';

/** The groups of chips in their order, each with the key of its heading. */
const chipGroups: readonly { type: ChipType; heading?: string }[] = [
  { type: 'Tag' },
  { type: 'Stage', heading: 'lbl_PipelineStage' },
  { type: 'Status', heading: 'lbl_LeadStatus' },
  { type: 'LeadQualification', heading: 'lbl_lead_qualification_status' },
  { type: 'Task', heading: 'lbl_Task' },
];

/** A row that opens a list. */
interface ListRow {
  key: ListKey;
  label: string;
  /** The list's own title, where it differs. */
  title?: string;
  /** A shorter list offers no choice. */
  fewest: number;
}

/**
 * The modal that narrows a list of leads or a dashboard. The caller's model stays as it is; applying returns a new one.
 */
@Component({
  selector: 'app-filter-leads',
  imports: [PAGE_FRAME, IonFooter],
  templateUrl: './filter-leads.component.html',
  styleUrl: './filter-leads.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FilterLeadsComponent {
  readonly data = input.required<FilterModel>();
  /** `SINGLE` allows only one project. */
  readonly filterTypeProperty = input<ListType>();
  /** "Clear" drops a single project too, instead of going back to the one that the modal opened with. */
  readonly resetPropertyToAll = input<boolean>();

  readonly closeModal = modalCloser<FilterModalResult>();
  private readonly globals = inject(GlobalService);
  private readonly translation = inject(TranslationService);
  private readonly pickLists = inject(PickListService);

  private readonly opened = computed(() => FilterDraft.of(this.data()));
  private readonly draft = linkedSignal(this.opened);
  private readonly isOneProject = computed(() => this.filterTypeProperty() === ListType.SINGLE);
  private readonly listRows: readonly ListRow[] = [
    { key: 'Property', label: this.text('lbl_Projects'), fewest: 1 },
    {
      key: 'Agent',
      label: this.text('lbl_SalesRep'),
      title: this.text('lbl_Sales_Rep'),
      fewest: 2,
    },
    { key: 'Source', label: titleCase(this.text('lbl_LeadSource')), fewest: 2 },
    { key: 'Campaign', label: titleCase(this.text('lbl_LeadCampaign')), fewest: 2 },
  ];

  /** Qualifications show only beside other chips. */
  protected readonly groups = computed(() => {
    const groups = chipGroups
      .map((group) => ({ ...group, chips: this.draft().model[chipLists[group.type]] }))
      .filter(({ chips }) => chips.length);
    return groups.some(({ type }) => type !== 'LeadQualification') ? groups : [];
  });
  protected readonly rows = computed(() =>
    this.listRows
      .filter(({ key, fewest }) => this.draft().size(key) >= fewest)
      .map((row) => ({ ...row, summary: this.draft().summary(row.key) })),
  );

  constructor() {
    setUpModal(() => this.dismiss());
  }

  protected isFavourite(type: ChipType, { Id }: FilterChip): boolean {
    return type === 'Tag' && sameId(Id, this.globals.CrmSettings.Favourite?.Id);
  }

  protected setSelectedFilter(chip: FilterChip, type: ChipType): void {
    this.draft.update((draft) => draft.withChip(type, chip));
  }

  protected async openList({ key, label, title = label }: ListRow): Promise<void> {
    const isSingle = key === 'Property' && this.isOneProject();
    const picked = await (isSingle ? this.pickProject(title) : this.pickSeveral(key, title));
    if (picked) this.draft.update((draft) => draft.withChoice(key, picked));
  }

  protected resetFilter(): void {
    const keepsProject = this.isOneProject() && !this.resetPropertyToAll();
    this.draft.update((draft) => draft.cleared(keepsProject ? this.opened().chosen.Property : []));
  }

  protected filterResult(): void {
    this.closeModal({ data: { dismissType: 'filter', filterData: this.draft().applied() } });
  }

  protected dismiss(): void {
    this.closeModal({ data: { dismissType: 'dismiss' } });
  }

  private async pickProject(title: string): Promise<SelectionItem[] | undefined> {
    const entries = ticked(this.draft().offered('Property'), this.draft().chosen.Property);
    const project = await this.pickLists.pickOne(entries, { title });
    return project && [project];
  }

  /** No restriction shows as all ticked, and all or none ticked is no restriction. */
  private async pickSeveral(key: ListKey, title: string): Promise<SelectionItem[] | undefined> {
    const offered = this.draft().offered(key);
    const chosen = this.draft().chosen[key];
    const entries = ticked(offered, chosen.length ? chosen : offered);
    const picked = await this.pickLists.pickSeveral(entries, { title });
    return picked && (picked.extent === 'some' ? picked.entries : []);
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}

function titleCase(text: string): string {
  return new TitleCasePipe().transform(text);
}
