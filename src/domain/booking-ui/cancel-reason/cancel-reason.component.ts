import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
} from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import type { FieldOption } from '#core/models/field-setting';
import { TranslationService } from '#core/translation/translation.service';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { modalCloser, setUpModal } from '#shared/util/modal-content';

/** Why the user cancels a booking. */
export interface CancelReasonResult {
  /** Its `Value` is -1 when nothing was chosen. */
  selected: Pick<FieldOption, 'Value'>;
  /** The user's own words; may be empty. */
  reason: string;
}

const isFreeText = (item: FieldOption | undefined) => sameId(item?.Value, 99);

/** Asks why a booking is cancelled: for one of the project's reasons, or for the user's own words. */
@Component({
  selector: 'app-nv-booking-cancelreason',
  imports: [PAGE_FRAME, IonFooter, TextFieldComponent],
  templateUrl: './cancel-reason.component.html',
  styleUrl: './cancel-reason.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvBookingCancelreasonComponent {
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** The project's reasons. */
  readonly data = input<readonly FieldOption[]>([]);
  readonly title = input('');
  /** The names of project and unit. */
  readonly about = input('');
  readonly reasonRequired = input(false);
  /** What the user answered the last time. */
  readonly earlier = input<CancelReasonResult>();
  readonly closeModal = modalCloser<{ data: CancelReasonResult | null }>();

  /** The reasons as they are listed: the one for the user's own words comes last. */
  protected readonly reasons = computed(() => [
    ...this.data().filter((item) => !isFreeText(item)),
    ...this.data().filter(isFreeText).slice(0, 1),
  ]);
  protected readonly checkedItem = linkedSignal(() =>
    this.data().find(({ Value }) => sameId(Value, this.earlier()?.selected.Value)),
  );
  protected readonly asksForText = computed(() => isFreeText(this.checkedItem()));
  protected readonly cancelOtherReason = linkedSignal(() => this.earlier()?.reason ?? '');

  constructor() {
    setUpModal(() => this.dismiss());
  }

  protected onRadioChecked(item: FieldOption): void {
    this.checkedItem.set(item);
    if (!isFreeText(item)) return this.cancelOtherReason.set('');
    const focusText = () => void this.host.querySelector('ion-textarea')?.setFocus();
    afterNextRender(focusText, { injector: this.injector });
  }

  protected onCancelClick(): void {
    const [selected, reason] = [this.checkedItem(), this.cancelOtherReason()];
    const isMissing = !selected || (this.asksForText() && !reason);
    if (isMissing && this.reasonRequired()) void this.warn();
    else this.closeModal({ data: { selected: selected ?? { Value: -1 }, reason } });
  }

  protected dismiss(): void {
    this.closeModal({ data: null });
  }

  private warn(): Promise<void> {
    const Title = this.translation.translate('msg_title_missingCancelReason');
    const Body = this.translation.translate('msg_missingCancelReason');
    return this.alerts.showWarning({ Title, Body, Footer: '' }, 'warning-class');
  }
}
