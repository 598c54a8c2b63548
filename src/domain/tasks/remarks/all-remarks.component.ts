import { ChangeDetectionStrategy, Component, inject, input, type OnInit } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { sum } from '#core/functions/lists';
import { answered, hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { LeadTask } from '#core/models/lead-task';
import { LeadService } from '#domain/leads/lead.service';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { type ListPage, PagedList } from '#shared/page/paged-list';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { modalCloser, setUpModal } from '#shared/util/modal-content';

interface RemarkPage extends ListPage<LeadTask> {
  /** The service's words for a lead without remarks. */
  zeroState?: ZeroStateData;
}

/** Every remark on a lead, fetched page by page. */
@Component({
  selector: 'app-nv-all-remarks',
  imports: [PAGE_FRAME, MoreCardsComponent, NvZeroStateComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-close-button slot="start" (click)="closeModal()" />
        <ion-title>{{ 'lbl_AllRemarks' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <ul tabindex="0" [attr.aria-label]="'lbl_AllRemarks' | translate">
        @for (remark of remarks.shown(); track $index) {
          <li>
            <p>{{ remark.Details }}</p>
            <p class="nv-tiny nv-hint">{{ remark.LastUpdatedText }}</p>
          </li>
        }
      </ul>
      @if (remarks.isEmpty() && remarks.lastPage()?.zeroState; as zeroState) {
        <app-nv-zero-state [data]="zeroState" />
      }
      <app-more-cards [pager]="remarks" />
    </ion-content>
  `,
  styleUrl: '../list-modal.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvAllRemarksComponent implements OnInit {
  private readonly leads = inject(LeadService);

  readonly buyerId = input.required<Id>();

  protected readonly closeModal = modalCloser();
  protected readonly remarks = new PagedList((index) => this.getAllRemarks(index), {
    loader: true,
  });

  constructor() {
    setUpModal(() => this.closeModal());
  }

  ngOnInit(): void {
    void this.remarks.reload();
  }

  private async getAllRemarks(PageIndex: number): Promise<RemarkPage> {
    const request = { Filter: { AllRemarks: true }, PageIndex, BuyerId: this.buyerId() };
    const reply = answered(await this.leads.getTaskList(request), 'TaskLists');
    if (hasCode(reply, ResponseCode.ZERO_STATE)) {
      const { Title: title, Body: body } = reply.CustomMessage ?? {};
      return { items: [], zeroState: { titleIcon: 'owicon-detail', title, body } };
    }
    const groups = reply.TaskLists ?? [];
    // Only the first page's counts are those of all pages.
    const total = PageIndex === 1 ? sum(groups.map(({ Count = 0 }) => Count)) : undefined;
    return { items: groups.flatMap(({ Tasks }) => Tasks ?? []), total };
  }
}
