import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import type { BuyerSearchItem } from '#domain/bookings/booking-requests';
import { BookingService } from '#domain/bookings/booking.service';
import { isOn } from '#domain/documents/slots';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { send } from '#shared/page/send';
import { ArrowKeysDirective } from '#shared/pickers/arrow-keys/arrow-keys.directive';
import { modalCloser, setUpModal } from '#shared/util/modal-content';

/** What is searched. */
export interface BuyerSearchParams {
  PropertyId: Id;
  /** The buyer's position in the form, from 1. */
  BuyerIndx?: number;
  /** Ballots are searched instead of buyers. */
  searchByBallotOnly?: boolean;
  /** The service is asked whether the chosen buyer may register an interest. */
  ValidateForUnitInterest?: boolean;
}

const SHORTEST_KEYWORD = 3;
const MODULE = 1;

/** Finds a buyer or a ballot of a project while the user types. Open it with `BuyerSearch`. */
@Component({
  selector: 'app-nv-booking-buyer-search',
  imports: [
    ArrowKeysDirective,
    IonContent,
    IonHeader,
    IonSearchbar,
    IonSpinner,
    IonTitle,
    IonToolbar,
    LoadFailureComponent,
    TranslatePipe,
  ],
  templateUrl: './buyer-search.component.html',
  styleUrl: './buyer-search.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvBookingBuyerSearchComponent {
  private readonly bookings = inject(BookingService);
  private readonly units = inject(UnitService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);

  readonly data = input.required<BuyerSearchParams>();
  readonly closeModal = modalCloser<{ buyerItem: BuyerSearchItem | null }>();

  private readonly searchbar = viewChild.required(IonSearchbar);

  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly isOn = isOn;
  protected readonly title = computed(() =>
    this.data().searchByBallotOnly ? 'lbl_SelectBallot' : 'lbl_SelectLead',
  );
  protected readonly matches = load((keyword: string) => this.findMatches(keyword));

  private readonly checkAndChoose = send(
    ({ Id: BuyerId }: BuyerSearchItem) =>
      this.units.validateBuyerForUnitInterest({
        Module: MODULE,
        BuyerId,
        PropertyId: this.data().PropertyId,
      }),
    {
      onReply: (reply, buyerItem) =>
        hasCode(reply, ResponseCode.FAIL)
          ? this.alerts.showErrorWithTitle(
              this.translation.translate('lbl_ErrorTitleUnableToSelect'),
              reply.Message,
            )
          : this.closeModal({ buyerItem }),
    },
  );

  constructor() {
    setUpModal(() => this.dismiss());
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() =>
      host
        .closest('ion-modal')
        ?.addEventListener('ionModalDidPresent', () => void this.searchbar().setFocus()),
    );
  }

  /** A shorter text leaves the last matches on screen. */
  protected searchBuyers(text: string): void {
    if (text.length >= SHORTEST_KEYWORD) void this.matches.run(text);
  }

  protected onBuyerSelect(buyerItem: BuyerSearchItem): void {
    if (this.data().ValidateForUnitInterest) void this.checkAndChoose(buyerItem);
    else this.closeModal({ buyerItem });
  }

  protected dismiss(): void {
    this.closeModal({ buyerItem: null });
  }

  private findMatches(Keyword: string): Promise<BuyerSearchItem[]> {
    const { PropertyId, BuyerIndx = 1, searchByBallotOnly } = this.data();
    const search = { Module: MODULE, Keyword, PropertyId };
    const reply = searchByBallotOnly
      ? this.bookings.getBallotSearchResult({ ...search, Section: 1 })
      : this.bookings.getBuyerSearchResult({ ...search, Section: BuyerIndx });
    return reply.then(({ SearchResult }) => SearchResult ?? []);
  }
}
