import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { CloseButtonComponent } from '#shared/ui/close-button/close-button.component';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { ArrowKeysDirective } from '../arrow-keys/arrow-keys.directive';
import type { OtherLeadProperty } from './other-lead-property';

/** Pictures of the stages that have one, by icon class. */
const STAGE_LABELS: Partial<Record<string, string>> = {
  'owicon-chevron-red': 'assets/images/RedLabelIcon@1x.svg',
  'owicon-chevron-purple': 'assets/images/PurpleLabelIcon@1x.svg',
};

/** The modal that switches between the leads of one contact. It closes with `item`: an entry, or an empty record. */
@Component({
  selector: 'app-nv-project-selector',
  imports: [
    CloseButtonComponent,
    ArrowKeysDirective,
    IonContent,
    IonHeader,
    IonSearchbar,
    IonTitle,
    IonToolbar,
    NvScrollStyleDirective,
    TranslatePipe,
  ],
  templateUrl: './project-selector.component.html',
  styleUrl: './project-selector.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvProjectSelectorComponent {
  readonly data = input<readonly OtherLeadProperty[]>([]);

  readonly closeModal = modalCloser<{ item: Partial<OtherLeadProperty> }>();
  private readonly globals = inject(GlobalService);
  private readonly list = viewChild.required(ArrowKeysDirective);

  protected readonly search = signal('');
  protected readonly rows = computed(() => {
    const wanted = this.search().trim().toLowerCase();
    return this.data()
      .filter((entry) => entry.PropertyName.toLowerCase().includes(wanted))
      .map((entry) => {
        const stage = this.globals.getStage(entry.StageId);
        const status = this.globals.getLeadStatus(entry.StatusId) || undefined;
        return { entry, stage, status, label: STAGE_LABELS[stage?.IconClass ?? ''] };
      });
  });

  constructor() {
    setUpModal(() => this.close());
  }

  protected ionViewDidEnter(): void {
    this.list().focus();
  }

  protected close(item: OtherLeadProperty | object = {}): void {
    this.closeModal({ item });
  }
}
