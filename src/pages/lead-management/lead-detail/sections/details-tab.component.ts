import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { LeadAction } from '#core/constants/lead-codes';
import { TaskType } from '#core/constants/task-codes';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { ContactKind } from '#domain/leads/actions/contact-lead';
import type { Lead } from '#domain/leads/lead';
import { DebounceClickDirective } from '#shared/directives/debounce-click.directive';
import { LeadCommands } from '../state/lead-commands';
import { LeadView } from '../state/lead-view';
import { detailRows } from './detail-rows';

/** The values of the lead form. */
@Component({
  selector: 'app-details-tab',
  imports: [DebounceClickDirective, TranslatePipe],
  templateUrl: './details-tab.component.html',
  styleUrl: './details-tab.component.scss',
  host: { class: 'nv-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DetailsTabComponent {
  readonly lead = input.required<Lead>();

  protected readonly commands = inject(LeadCommands);
  protected readonly view = inject(LeadView);
  private readonly globals = inject(GlobalService);
  private readonly organisation = inject(OrganisationTexts);
  protected readonly LeadAction = LeadAction;
  /** The fields whose value is a link that gets in touch. */
  protected readonly ways: Partial<Record<string, ContactKind>> = {
    Mobile: TaskType.Phone,
    Email: TaskType.Email,
  };

  protected readonly rows = computed(() => {
    const fields = this.globals.LeadConfigJson.BuyerFieldSettings ?? [];
    return detailRows(fields, this.lead(), this.organisation.datePattern);
  });
}
