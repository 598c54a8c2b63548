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
  signal,
} from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { formatDateAs, isSameDay } from '#core/functions/dates';
import { indexList } from '#core/functions/lists';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { addDays, addMonths, monthGrid } from './month-grid';
import { turnedPage, yearPageAround } from './year-page';

/** How far each key moves in the grid, in days. */
const steps: Partial<Record<string, number>> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -7,
  ArrowDown: 7,
};

/** What the calendar closes with. */
export interface CalendarResult {
  /** Absent after a cancel. */
  selectedDate?: Date;
}

/** A modal to choose a day in: a month as a grid of weeks, and pages of years. */
@Component({
  selector: 'app-nv-calendar',
  imports: [IonButtons, IonContent, IonHeader, IonTitle, IonToolbar, TranslatePipe],
  templateUrl: './calendar.component.html',
  styleUrl: './calendar.component.scss',
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvCalendarComponent {
  readonly closeModal = modalCloser<CalendarResult>();
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  /** The day that is chosen at first. */
  readonly date = input(new Date());
  /** Only the years of the bounds count. */
  readonly minDate = input(new Date(1900, 1, 1));
  readonly maxDate = input(new Date(2100, 1, 1));

  protected readonly dayNames = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];
  protected readonly chosen = linkedSignal(this.date);
  protected readonly viewed = linkedSignal(this.date);
  /** The month that a chosen year keeps: that of the tapped day, until the user turns to another. */
  private readonly keptMonth = linkedSignal(() => this.viewed().getMonth());
  protected readonly weeks = computed(() => monthGrid(this.viewed(), this.chosen()));
  /** The day that the tab key leads to: the chosen one, or the first of a month without it. */
  protected readonly entry = computed(() => {
    const days = this.weeks().flat();
    return days.find((day) => day.selected) ?? days.find((day) => day.active);
  });

  protected readonly showYears = signal(false);
  protected readonly page = linkedSignal(() => yearPageAround(this.date().getFullYear()));
  protected readonly selectedYear = linkedSignal(() => this.page().current);
  protected readonly years = computed(() =>
    indexList(this.page().last - this.page().first + 1).map((index) => this.page().first + index),
  );
  protected readonly title = computed(() => {
    const { first, last } = this.page();
    return this.showYears() ? `${first} - ${last}` : formatDateAs(this.viewed(), 'MMMM yyyy');
  });
  protected readonly bounds = computed(() => ({
    min: this.minDate().getFullYear(),
    max: this.maxDate().getFullYear(),
  }));

  constructor() {
    setUpModal(() => this.close());
  }

  /** Ionic calls it when the modal is open. */
  ionViewDidEnter(): void {
    this.focusDay(this.chosen());
  }

  /** Moves to the next or previous month, or page of years. */
  protected turn(direction: 1 | -1): void {
    if (this.showYears()) this.turnPage(direction);
    else this.moveMonth(direction);
  }

  protected choose(day: Date): void {
    this.chosen.set(day);
    this.keptMonth.set(day.getMonth());
  }

  protected chooseYear(year: number): void {
    this.selectedYear.set(year);
    const day = this.chosen();
    const months = (year - day.getFullYear()) * 12 + this.keptMonth() - day.getMonth();
    this.chosen.set(addMonths(day, months));
    this.viewed.set(this.chosen());
    this.showYears.set(false);
    this.focusDay(this.chosen());
  }

  /** Moves the focus with the arrow keys, even into the neighbouring months. */
  protected moveFocus(event: KeyboardEvent, from: Date): void {
    const step = steps[event.key];
    if (!step) return;
    event.preventDefault();
    const day = addDays(from, step);
    if (day.getMonth() !== this.viewed().getMonth()) this.viewed.set(day);
    this.focusDay(day);
  }

  protected close(selectedDate?: Date): void {
    const result: CalendarResult = selectedDate ? { selectedDate } : {};
    this.closeModal(result);
  }

  protected spoken(day: Date): string {
    return formatDateAs(day, 'EEEE, d MMMM yyyy');
  }

  private moveMonth(months: number): void {
    this.viewed.update((date) => addMonths(date, months));
  }

  private turnPage(direction: 1 | -1): void {
    const year = this.viewed().getFullYear();
    this.page.update((page) => turnedPage(page, direction, this.bounds(), year));
  }

  private focusDay(day: Date): void {
    const focus = () => {
      const index = this.weeks()
        .flat()
        .findIndex(({ date }) => isSameDay(date, day));
      this.element.querySelectorAll<HTMLElement>('td button')[index]?.focus();
    };
    afterNextRender(focus, { injector: this.injector });
  }
}
