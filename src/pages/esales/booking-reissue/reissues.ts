import { computed, inject, signal } from '@angular/core';
import { InfoMessageType } from '#core/constants/layout';
import { ResponseCode } from '#core/constants/response-code';
import { ToastService } from '#core/feedback/toast.service';
import { dateOrAsIs, formatDateAs } from '#core/functions/dates';
import { hasCode, isAccepted, RefusedError } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import type { ReissuableBooking, ReissueSummary } from '#core/models/reissue';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import type { ReissueReply, ReissueRequest } from '#domain/bookings/booking-requests';
import { BookingService } from '#domain/bookings/booking.service';
import { load } from '#shared/page/load';
import type { InfoMessageData } from '#shared/ui/info-message/info-message.component';

/** A row of the list. */
export interface ReissueItem {
  id: Id;
  title: string;
  /** Ready to show. */
  date: string;
  canCancel: boolean;
}

export const NO_REISSUE_DATES = 'error when request booking reissue dates';

const WITH_WARNING = '300';

/** The reply if the service did what it was asked; else it throws. */
function done(reply: ReissueReply): ReissueReply {
  if (hasCode(reply, ResponseCode.PASS, WITH_WARNING)) return reply;
  throw new RefusedError(reply);
}

/** The reissues of a booking. Create it in an injection context. */
export class Reissues {
  private readonly bookings = inject(BookingService);
  private readonly toasts = inject(ToastService);
  private readonly texts = inject(OrganisationTexts);
  private readonly changes = signal<ReissueSummary>({});
  private readonly summary = computed(() => ({
    ...this.booking()?.ReissueDates,
    ...this.changes(),
  }));
  private readonly rows = signal<readonly ReissueItem[]>([]);
  private readonly notice = signal<InfoMessageData | undefined>(undefined);

  /** The first reply, which also contains the labels. */
  readonly first = load(
    async () => {
      const reply = await this.bookings.getBookingReissue({ BookingId: this.BookingId });
      return isAccepted(reply) ? reply : done(reply);
    },
    {
      loader: true,
      onLoaded: (reply) => this.populateReissueDates(reply),
      onError: () => this.toasts.presentToast(NO_REISSUE_DATES),
    },
  );
  readonly header = computed(() => this.summary().Header);
  /** Newest first. */
  readonly items = this.rows.asReadonly();
  readonly banner = this.notice.asReadonly();
  readonly canAdd = computed(() => !!this.booking()?.AllowEdit && !!this.summary().AllowAdd);

  /** `onChange` is called with the new values of the booking's summary. */
  constructor(
    private readonly booking: () => ReissuableBooking | undefined,
    private readonly onChange: (changes: ReissueSummary) => void,
  ) {}

  /** Sends a new date, which follows the newest one. */
  add(date: Date): Promise<ReissueReply> {
    const { BookingId } = this;
    const NewDate = formatDateAs(date, 'yyyy-M-d');
    return this.change({ BookingId, Action: 'ADD', LastId: this.rows()[0]?.id, NewDate });
  }

  /** Sends the cancellation of a row. */
  cancel({ id }: ReissueItem): Promise<ReissueReply> {
    return this.change({ BookingId: this.BookingId, Action: 'CANCEL', LastId: id });
  }

  private get BookingId(): Id {
    return this.booking()?.Id ?? '';
  }

  private async change(request: ReissueRequest): Promise<ReissueReply> {
    const reply = done(await this.bookings.setBookingReissue(request));
    this.populateReissueDates(reply);
    this.store({ LastNumber: reply.LastNumber, LastDate: reply.LastDate });
    if (reply.Message) void this.toasts.presentToast(reply.Message);
    return reply;
  }

  private populateReissueDates(reply: ReissueReply): void {
    if (!reply.ReissueDates?.length) return;
    // Its value before this reply.
    const allowsCancel = !!this.summary().AllowCancel;
    this.rows.set(
      reply.ReissueDates.map(({ Id, Title, Date }, index) => ({
        id: Id,
        title: Title,
        date: Date ? dateOrAsIs(Date, this.texts.datePattern) : '',
        canCancel: allowsCancel && index === 0 && !!Id,
      })),
    );
    this.notice.set(bannerOf(reply));
    this.store({ AllowAdd: reply.AllowAdd, AllowCancel: reply.AllowCancel });
  }

  private store(changes: ReissueSummary): void {
    this.changes.update((earlier) => ({ ...earlier, ...changes }));
    this.onChange(changes);
  }
}

function bannerOf({ Code, Message, ReissueHeader }: ReissueReply): InfoMessageData | undefined {
  const banner = hasCode({ Code }, WITH_WARNING)
    ? { type: InfoMessageType.WARNING, titleIcon: 'owicon-warning', title: Message }
    : { type: InfoMessageType.INFO, titleIcon: 'owicon-info', title: ReissueHeader };
  return banner.title ? { ...banner, marginZero: true } : undefined;
}
