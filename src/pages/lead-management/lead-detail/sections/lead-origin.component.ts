import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { ToastService } from '#core/feedback/toast.service';
import { accepted, RefusedError } from '#core/functions/reply-codes';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { Lead } from '#domain/leads/lead';
import type { SourceCampaign } from '#domain/leads/lead-requests';
import { LeadService } from '#domain/leads/lead.service';
import { TaskHelperService } from '#domain/tasks/task-helper.service';
import { load } from '#shared/page/load';
import { OpenLead } from '../state/open-lead';

/** The lead's sources and campaigns, with a link to their history. */
@Component({
  selector: 'app-lead-origin',
  imports: [TranslatePipe],
  templateUrl: './lead-origin.component.html',
  styleUrl: './lead-origin.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadOriginComponent {
  readonly lead = input.required<Lead>();

  private readonly open = inject(OpenLead);
  private readonly leads = inject(LeadService);
  private readonly taskHelper = inject(TaskHelperService);
  private readonly toasts = inject(ToastService);

  private readonly history = load(() => this.fetchHistory(), {
    loader: true,
    onError: (error) =>
      this.toasts.presentErrorOrGenericMessage(error instanceof RefusedError ? error.reply : null),
  });

  protected readonly lines = computed(() => {
    const { Sources, Campaigns } = this.lead();
    const lines = [this.leads.getSource(Sources), this.leads.getCampaign(Campaigns)];
    return lines.filter((line) => line !== undefined);
  });

  /** The history is fetched once. */
  protected async openHistory(): Promise<void> {
    if (!this.history.hasValue()) await this.history.run();
    const history = this.history.value();
    if (history && !this.open.isCovered()) await this.taskHelper.openLeadSources(history);
  }

  private async fetchHistory(): Promise<SourceCampaign[]> {
    const { Id, PropertyId } = this.lead();
    const reply = accepted(await this.leads.getSourceCampaigns(Id, PropertyId));
    if (!reply.SourceCampaign?.length) throw new RefusedError(reply);
    return reply.SourceCampaign;
  }
}
