import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ResponseCode } from '#core/constants/response-code';
import { RoutePaths } from '#core/constants/route-paths';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { isUnreadable } from '#core/functions/dates';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode, refusalText } from '#core/functions/reply-codes';
import type { ReissuableBooking, ReissueSummary } from '#core/models/reissue';
import { TranslationService } from '#core/translation/translation.service';
import { endEntry } from '#shared/fields/end-entry';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { send } from '#shared/page/send';
import { NvDatetimeComponent } from '#shared/pickers/date-time/date-time.component';
import { InfoMessageComponent } from '#shared/ui/info-message/info-message.component';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { NO_REISSUE_DATES, type ReissueItem, Reissues } from './reissues';

/** Lists a booking's reissue dates, adds one, or cancels the newest. The booking view opens it as a modal. */
@Component({
  selector: 'app-booking-reissue',
  imports: [PAGE_FRAME, InfoMessageComponent, IonFooter, NvDatetimeComponent],
  templateUrl: './booking-reissue.page.html',
  styleUrl: './booking-reissue.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingReissuePage implements OnInit {
  /** None when the page is opened by its address, which names no booking. */
  readonly booking = input<ReissuableBooking>();
  readonly onChange = input<(changes: ReissueSummary) => void>();
  readonly onFailure = input<() => void>();

  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly isRouted =
    inject(ActivatedRoute).routeConfig?.path === RoutePaths.BOOKING_REISSUE;

  protected readonly reissues = new Reissues(this.booking, (changes) => this.onChange()?.(changes));
  protected readonly close: () => void = this.isRouted ? pageNavigator().back : modalCloser();
  protected readonly reissueDate = signal<Date | undefined>(new Date());

  private readonly add = send((date: Date) => this.reissues.add(date), {
    onReply: (reply) => hasCode(reply, ResponseCode.PASS) && this.close(),
    onError: (error) => this.followFailure(refusalText(error) ?? NO_REISSUE_DATES),
  });
  private readonly cancel = send((item: ReissueItem) => this.reissues.cancel(item), {
    onReply: () => undefined,
    onError: (error) =>
      this.followFailure(refusalText(error) ?? 'error when cancelling booking reissue'),
  });

  constructor() {
    if (this.isRouted) addBreadcrumb();
    else setUpModal(() => this.close());
  }

  ngOnInit(): void {
    if (this.booking()?.Id) void this.reissues.first.run();
  }

  protected onReissueButtonClick(): Promise<void> {
    endEntry(this.host);
    const date = this.reissueDate();
    return date && !isUnreadable(date)
      ? this.add(date)
      : this.toasts.presentToast(this.translation.translate('mesg_ValidDate'));
  }

  /** A double tap shows one question. */
  protected readonly onCancelReissueClick = oneAtATime(async (item: ReissueItem) => {
    const header = this.reissues.first.value()?.CancelLabel;
    if (await this.alerts.confirm({ header, message: item.date })) await this.cancel(item);
  });

  /** Shows the dates as they are stored: the change may have been made without a reply, or others were first. */
  private async followFailure(message: string): Promise<void> {
    void this.toasts.presentToast(message);
    this.onFailure()?.();
    await this.reissues.first.run();
  }
}
