import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { Modals } from '#core/modals/modals';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslationService } from '#core/translation/translation.service';
import { RippleEffectDirective } from '#shared/directives/ripple-effect.directive';
import { NvCalendarComponent } from '#shared/pickers/calendar/calendar.component';

/** Steps through the days from today on, and offers a calendar. */
@Component({
  selector: 'app-nv-calendar-button',
  imports: [RippleEffectDirective],
  template: `
    <button
      type="button"
      class="nv-tap owicon-arrow-left"
      rippleEffect
      aria-label="Previous day"
      [attr.aria-disabled]="disablePrevious()"
      (click)="onLeft()"
    ></button>
    <button
      type="button"
      class="shown"
      aria-haspopup="dialog"
      rippleEffect
      (click)="openCalendar()"
    >
      <span aria-live="polite">{{ dateText() }}</span>
      <i class="owicon-calendar nv-icon-small" aria-hidden="true"></i>
    </button>
    <button
      type="button"
      class="nv-tap owicon-arrow-right"
      rippleEffect
      aria-label="Next day"
      (click)="step(1)"
    ></button>
  `,
  styleUrl: '../_stepper.scss',
  host: { role: 'group', '[attr.aria-label]': 'title' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvCalendarButtonComponent {
  private readonly modals = inject(Modals);
  private readonly texts = inject(OrganisationTexts);
  private readonly life = inject(DestroyRef);

  /** The day to show; showing it emits nothing. */
  readonly date = input(new Date());
  readonly dateChanged = output<Date>();

  private readonly nvDate = linkedSignal(this.date);
  protected readonly title = inject(TranslationService).translate('txt_SelectDate');
  protected readonly dateText = computed(() => this.texts.dayWithName(this.nvDate()));
  protected readonly disablePrevious = computed(() => this.nvDate().getTime() <= Date.now());

  protected onLeft(): void {
    if (!this.disablePrevious()) this.step(-1);
  }

  /** Moves by calendar days, at the same time of day. */
  protected step(days: number): void {
    const date = new Date(this.nvDate());
    date.setDate(date.getDate() + days);
    this.emitDate(date);
  }

  protected openCalendar(): Promise<void> {
    return this.modals.open(NvCalendarComponent, { date: this.nvDate() }, ({ data }) => {
      const day = data?.selectedDate;
      if (!day || this.life.destroyed) return;
      const date = new Date();
      date.setFullYear(day.getFullYear(), day.getMonth(), day.getDate());
      this.emitDate(date);
    });
  }

  private emitDate(date: Date): void {
    this.nvDate.set(date);
    this.dateChanged.emit(date);
  }
}
