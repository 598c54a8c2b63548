import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { answered } from '#core/functions/reply-codes';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslationService } from '#core/translation/translation.service';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import type { AvailableUnit } from '../records/interest-records';
import { UnitService } from '../unit.service';
import { type AvailableUnitItem, markChosen, type UnitSearchModalData } from './unit-search-data';

/** A shorter text is ignored. */
const SHORTEST_SEARCH = 3;

/** A modal in which the user finds a unit by its name, for one slot of a form. */
@Component({
  selector: 'app-nv-unit-interest-search',
  imports: [PAGE_FRAME, IonSearchbar, IonSpinner, LoadFailureComponent, NvZeroStateComponent],
  templateUrl: './unit-search.component.html',
  styleUrl: './unit-search.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvUnitInterestSearchComponent {
  private readonly units = inject(UnitService);
  private readonly texts = inject(OrganisationTexts);
  private readonly translation = inject(TranslationService);
  private readonly searchbar = viewChild.required(IonSearchbar);

  readonly data = input.required<UnitSearchModalData>();
  /** Closes with the picked unit, or with null. */
  readonly closeModal = modalCloser<{ unitItem: AvailableUnitItem | null }>();

  protected readonly request = load((text: string) => this.fetch(text));
  protected readonly rows = computed(() =>
    markChosen(this.request.value() ?? [], this.data(), (position) => this.tagOf(position)),
  );
  protected readonly zeroState = computed(() => ({
    titleIcon: 'owicon-search',
    title: this.text(this.request.hasValue() ? 'lbl_NoUnitFoundTitle' : 'lbl_TypeUnitToSearch'),
  }));

  constructor() {
    setUpModal(() => this.pick(null));
  }

  protected ionViewDidEnter(): void {
    void this.searchbar().setFocus();
  }

  protected search(text: string): void {
    if (text.length >= SHORTEST_SEARCH) void this.request.run(text);
  }

  protected pick(unitItem: AvailableUnitItem | null): void {
    this.closeModal({ unitItem });
  }

  private async fetch(UnitName: string): Promise<readonly AvailableUnit[]> {
    const reply = await this.units.getAvailableForUnitInterest({
      Filter: { UnitName },
      ProjectId: this.data().PropertyId,
      Sort: {},
      IsMarketplace: false,
    });
    return answered(reply).ListAvailUnits ?? [];
  }

  private tagOf(position: number): string {
    const slot = this.data().type
      ? `${this.text('lbl_Option')} ${position}`
      : this.texts.priority(position);
    return `${this.text('lbl_AddedIn')} ${slot}`;
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
