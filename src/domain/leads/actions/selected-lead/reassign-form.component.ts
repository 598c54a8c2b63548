import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { sameId } from '#core/functions/ids';
import { answered } from '#core/functions/reply-codes';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { load } from '#shared/page/load';
import type { Lead, ReassignAgent } from '../../lead';
import { LeadService } from '../../lead.service';
import { currentAgentName, sharedValue } from './action-choices';
import { ACTION_FORM, type ActionForm } from './action-form';

/** Asks who gets the leads, and shows how busy and how quick each agent is. */
@Component({
  selector: 'app-reassign-form',
  imports: [TextFieldComponent, TranslatePipe],
  templateUrl: './reassign-form.component.html',
  styleUrls: ['./action-form.scss', './reassign-form.component.scss'],
  providers: [{ provide: ACTION_FORM, useExisting: ReassignFormComponent }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReassignFormComponent implements ActionForm {
  readonly leads = input.required<readonly Lead[]>();

  private readonly service = inject(LeadService);
  private readonly field = viewChild.required<ElementRef<HTMLElement>>('field');
  private readonly currentAgentId = computed(() => sharedValue(this.leads(), 'AgentId'));

  protected readonly agentList = load(
    async () => answered(await this.service.reassignAgentList(), 'AgentLists').AgentLists ?? [],
    { loader: true },
  );
  protected readonly from = computed(() => currentAgentName(this.leads()));
  protected readonly selectedAgent = signal<ReassignAgent | undefined>(undefined);
  protected readonly isListOpen = signal(false);

  readonly values = computed(() => {
    const agent = this.selectedAgent();
    return agent && { AgentId: agent.Id, AgentName: agent.FullName };
  });

  constructor() {
    void this.agentList.run();
  }

  /** The agent already has the leads, or is chosen. */
  protected isTaken({ Id }: ReassignAgent): boolean {
    return sameId(Id, this.currentAgentId()) || sameId(Id, this.selectedAgent()?.Id);
  }

  protected selectAgent(agent: ReassignAgent): void {
    this.selectedAgent.set(agent);
    this.isListOpen.set(false);
    this.field().nativeElement.focus();
  }
}
