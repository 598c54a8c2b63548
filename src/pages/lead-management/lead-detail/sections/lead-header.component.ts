import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { LeadAction, LeadQualificationStatus } from '#core/constants/lead-codes';
import { TaskType } from '#core/constants/task-codes';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { AssignmentCode, hasTag, type Lead } from '#domain/leads/lead';
import { StageLabelComponent } from '#domain/leads/stage-label.component';
import { StatusChipComponent } from '#domain/leads/status-chip.component';
import { DebounceClickDirective } from '#shared/directives/debounce-click.directive';
import { NvBackButtonComponent } from '#shared/ui/back-button/back-button.component';
import { LeadCommands } from '../state/lead-commands';

/** The verification marks: icon classes, and the spoken name. */
const MARKS: Partial<Record<number, { icon: string; label: string }>> = {
  [LeadQualificationStatus.Verified]: {
    icon: 'owicon-ok-circled verified',
    label: 'lbl_lead_qualification_status_verified',
  },
  [LeadQualificationStatus.Partial_Verified]: {
    icon: 'owicon-minus-circled partially-verified',
    label: 'Partly verified',
  },
  [LeadQualificationStatus.Not_Verified]: {
    icon: 'owicon-cancel-circled not-verified',
    label: 'lbl_lead_qualification_status_not_verified',
  },
};

/** The lead's name, stage and status, and the ways to contact it. */
@Component({
  selector: 'app-lead-header',
  imports: [
    DebounceClickDirective,
    NvBackButtonComponent,
    StageLabelComponent,
    StatusChipComponent,
    TranslatePipe,
  ],
  templateUrl: './lead-header.component.html',
  styleUrl: './lead-header.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadHeaderComponent {
  readonly lead = input.required<Lead>();

  protected readonly commands = inject(LeadCommands);
  protected readonly globals = inject(GlobalService);
  protected readonly LeadAction = LeadAction;
  protected readonly AssignmentCode = AssignmentCode;

  protected readonly isFavourite = computed(() =>
    hasTag(this.lead(), this.globals.CrmSettings.Favourite?.Id),
  );
  protected readonly mark = computed(() => MARKS[this.lead().leadQualificationStatus ?? -1]);
  protected readonly project = computed(() => {
    const { PropertyName, SubPropertyName } = this.lead();
    return PropertyName && SubPropertyName ? `${PropertyName} - ${SubPropertyName}` : PropertyName;
  });
  protected readonly hasOtherRecords = computed(
    () => (this.lead().OtherLeadProperties?.length ?? 0) > 1,
  );
  protected readonly ways = computed(() => {
    const { Mobile, Email } = this.lead();
    const whatsApp = Mobile && this.globals.isWhatsAppApplicable();
    return [
      { type: TaskType.Phone, icon: 'owicon-phone-o', label: 'txt_Call', isOpen: Mobile },
      { type: TaskType.WhatsApp, icon: 'owicon-whatsapp', label: 'txt_Whatsapp', isOpen: whatsApp },
      { type: TaskType.Email, icon: 'owicon-mail-o', label: 'txt_Email', isOpen: Email },
    ].filter(({ isOpen }) => isOpen);
  });
  /** The contact button that stays pressed: the call, while the server places it. */
  protected readonly pressed = computed(() => this.commands.isCalling() && TaskType.Phone);
}
