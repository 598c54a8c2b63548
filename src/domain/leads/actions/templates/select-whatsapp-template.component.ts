import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { accepted, RefusedError } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { load } from '#shared/page/load';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { LinkPipe } from '#shared/pipes/link.pipe';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import type { WhatsappTemplate } from '../../lead-requests';
import { LeadService } from '../../lead.service';
import { previewOf } from './template-texts';

/** Lets the user choose one of the ready-made messages to a lead. */
@Component({
  selector: 'app-nv-select-whatsapp-template',
  imports: [PAGE_FRAME, LinkPipe, NvZeroStateComponent],
  templateUrl: './select-whatsapp-template.component.html',
  styleUrl: './select-whatsapp-template.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvSelectWhatsappTemplateComponent implements OnInit {
  private readonly leads = inject(LeadService);
  private readonly alerts = inject(NotificationService);

  readonly buyerId = input.required<Id>();
  readonly closeModal = modalCloser<{ item: WhatsappTemplate }>();

  protected readonly zeroStateData = { titleIcon: 'owicon-detail', title: 'No Template Yet' };
  protected readonly templates = load(() => this.fetchWhatsappTemplates(), {
    loader: true,
    onError: () => this.alerts.showRequestError(),
  });
  protected readonly cards = computed(() =>
    (this.templates.value() ?? []).map((template) => ({
      template,
      preview: previewOf(template.TemplateBody || ''),
      showsAll: signal(false),
    })),
  );

  constructor() {
    setUpModal(() => this.closeModal());
  }

  ngOnInit(): void {
    void this.templates.run();
  }

  private async fetchWhatsappTemplates(): Promise<WhatsappTemplate[]> {
    const reply = accepted(await this.leads.getWhatsappTemplates(this.buyerId()));
    if (!reply.WhatsAppTemplates) throw new RefusedError(reply);
    return reply.WhatsAppTemplates;
  }
}
