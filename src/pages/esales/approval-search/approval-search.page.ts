import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { BookingPageType } from '#core/constants/booking-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { RefusedError } from '#core/functions/reply-codes';
import { TranslationService } from '#core/translation/translation.service';
import { ApprovalCardsComponent } from '#domain/booking-ui/approval-card/approval-cards.component';
import { ApprovalAnswers } from '#domain/booking-ui/approval/approval-answers';
import { ApprovalService, recordsOf } from '#domain/booking-ui/approval/approval.service';
import { BookingOpener } from '#domain/booking-ui/approval/booking-opener';
import type { ListQuery, ShownTransaction } from '#domain/booking-ui/approval/booking-transaction';
import { type SearchCause, unitNameSearch } from '#domain/booking-ui/approval/unit-name-search';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { CardPager } from '#shared/page/card-pager';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { ResultCountComponent } from '#shared/page/result-count.component';
import { SearchHeaderComponent } from '#shared/page/search-header.component';

/** Finds requests that wait for the user's answer by their unit's name. */
@Component({
  selector: 'app-approval-search',
  imports: [
    PAGE_FRAME,
    ApprovalCardsComponent,
    LoadFailureComponent,
    ResultCountComponent,
    SearchHeaderComponent,
  ],
  template: `
    <app-search-header
      [placeholder]="'lbl_SearchByUnitName' | translate"
      (searched)="search.start($event)"
    />
    <ion-content>
      @if (found.failed()) {
        <app-load-failure textKey="lbl_ErrorLoadApproval" (reload)="search.repeat()" />
      } @else {
        <app-result-count
          [count]="requests().length"
          [noun]="'lbl_Result_S' | translate"
          [isSearching]="found.isLoading()"
        />
      }
      <app-approval-cards
        [pager]="pager"
        [page]="page"
        (action)="answers.give($event)"
        (detail)="answers.isAnswering || opener.edit($event)"
      />
    </ion-content>
  `,
  styles: 'ion-content { --padding-bottom: var(--nv-7); }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ApprovalSearchPage {
  private readonly approvals = inject(ApprovalService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly wording = this.approvals.getWording();

  protected readonly page = BookingPageType.Approval;
  protected readonly answers = new ApprovalAnswers(this.wording, async () => {
    await this.search.repeat();
    return this.found.failed() ? undefined : this.requests();
  });
  protected readonly opener = new BookingOpener();
  protected readonly found = load<ShownTransaction[], [ListQuery, SearchCause]>(
    (query) => this.find(query),
    {
      // The loader would close the keyboard while the user is typing.
      loader: (_, cause) => cause === 'changed',
      onError: (error) => error instanceof RefusedError || this.showLoadError(),
    },
  );
  protected readonly requests = computed(() => this.found.value() ?? []);
  protected readonly pager = new CardPager(this.requests, { keepsPages: true });
  protected readonly search = unitNameSearch((query, cause) => this.found.run(query, cause));

  constructor() {
    addBreadcrumb();
  }

  private async find(query: ListQuery) {
    const reply = await this.approvals.getBookingApprovalData(query);
    return this.approvals.processApprovalData(recordsOf(reply), await this.wording);
  }

  private showLoadError(): Promise<void> {
    return this.alerts.showError(this.translation.translate('lbl_ErrorLoadApproval'));
  }
}
