import { inject } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { ToastService } from '#core/feedback/toast.service';
import { answered, hasCode } from '#core/functions/reply-codes';
import type { RequestFilter } from '#core/models/filter';
import { appendNew, type ListPage, PagedList } from '#shared/page/paged-list';
import type { BallotListItem, BallotListQuery } from './ballot';
import { BallotService } from './ballot.service';

const PAGE_SIZE = 20;

/** A list of ballots that comes page by page; a toast reports a page that failed. Call it in an injection context. */
export function pagedBallots(
  query: () => Omit<BallotListQuery, 'Filter'> & { Filter?: RequestFilter },
  options: { loader?: boolean } = {},
): PagedList<BallotListItem> {
  const service = inject(BallotService);
  const toasts = inject(ToastService);

  const fetchPage = async (PageIndex: number): Promise<ListPage<BallotListItem>> => {
    const { Filter, ...asked } = query();
    const paging = { PageSize: PAGE_SIZE, PageIndex };
    const reply = await service.getByLeadId({ ...asked, Filter: { ...Filter, ...paging } });
    const isEmpty = hasCode(reply, ResponseCode.ZERO_STATE);
    const items = answered(reply, 'Ballots').Ballots ?? [];
    // A page after the last one has no total.
    return { items, total: isEmpty ? undefined : reply.Count, isLast: items.length < PAGE_SIZE };
  };
  return new PagedList(fetchPage, {
    ...options,
    merge: appendNew,
    onError: () => toasts.presentErrorOrGenericMessage(),
  });
}
