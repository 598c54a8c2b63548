import { computed, signal } from '@angular/core';
import { TaskType } from '#core/constants/task-codes';
import type { LeadTask } from '#core/models/lead-task';
import type { TaskForm } from '#core/models/task-form';
import type { DateChange } from '#shared/pickers/date-time/date-time.component';
import type { RemarkChoice } from '../remarks/remark-choice';
import { dayText, endAfter, readTaskDay, readTaskTime, timeText } from '../task-times';

/** A date or time field: what it shows, and the text that is sent for it. */
export class DateEntry {
  private readonly entry = signal({ value: null as Date | null, text: '' });
  private readonly unreadable = signal(false);

  /** Stays while the entry can't be read, so that the field keeps what was typed. */
  readonly value = computed(() => this.entry().value);
  readonly text = computed(() => (this.unreadable() ? '' : this.entry().text));
  readonly isRefused = this.unreadable.asReadonly();

  constructor(
    private readonly read: (text: string) => Date | null,
    private readonly write: (value: Date) => string,
  ) {}

  /** Shows a text of a request, which is sent as it is until the user changes it. */
  show(text: string): void {
    this.entry.set({ value: this.read(text), text });
    this.unreadable.set(false);
  }

  /** Takes the field's output. Returns whether the value has changed: not after a typing error was corrected. */
  take({ date, valid }: DateChange): boolean {
    this.unreadable.set(!valid);
    const before = this.value();
    if (!valid || !date || (before && this.write(before) === this.write(date))) return false;
    this.entry.set({ value: date, text: this.write(date) });
    return true;
  }
}

/** A task while the user fills it in. */
export class TaskDraft {
  private readonly chosenType = signal<number>(TaskType.Phone);

  readonly type = this.chosenType.asReadonly();
  readonly isAppointment = computed(() => this.type() === TaskType.Appointment);
  readonly title = signal('');
  readonly day = new DateEntry(readTaskDay, dayText);
  readonly start = new DateEntry(readTaskTime, timeText);
  readonly end = new DateEntry(readTaskTime, timeText);
  readonly completed = signal(false);

  /** Which of the required values are there. */
  readonly filled = computed(() => ({
    title: !!this.title().trim(),
    day: !!this.day.text(),
    start: !!this.start.text(),
    end: !!this.end.text() || !this.isAppointment(),
  }));
  readonly isComplete = computed(() => Object.values(this.filled()).every(Boolean));

  /** @param base What the draft started from, for the values that have no field. */
  constructor(
    private base: TaskForm,
    readonly remark: RemarkChoice,
  ) {
    this.show(base);
  }

  /** The draft as it is sent. */
  form(): TaskForm {
    return {
      ...this.base,
      Type: this.type(),
      Title: this.title(),
      Details: this.remark.text(),
      Date: this.day.text(),
      StartTime: this.start.text(),
      EndTime: this.end.text(),
      Completed: this.completed(),
    };
  }

  /** A task that becomes an appointment gets an end. */
  chooseType(type: number): void {
    if (type === this.type()) return;
    this.chosenType.set(type);
    if (this.isAppointment()) this.moveEnd();
  }

  /** The end follows a changed start, for every type. */
  changeStart(change: DateChange): void {
    if (this.start.take(change)) this.moveEnd();
  }

  /** Fills the draft with a suggested task, set for the present time of day. */
  takeSuggestion(task: LeadTask, now = new Date()): void {
    this.show({
      ...this.base,
      Type: Number(task.Type),
      Title: task.Title ?? '',
      Details: task.Details ?? '',
      Date: task.TaskDate ?? '',
      StartTime: timeText(now),
      EndTime: timeText(now),
      Bookmarked: !!task.Bookmarked,
      Completed: !!task.IsCompleted,
    });
  }

  private show(form: TaskForm): void {
    this.base = form;
    this.chosenType.set(form.Type);
    this.title.set(form.Title);
    this.remark.show(form.Details);
    this.day.show(form.Date);
    this.start.show(form.StartTime);
    this.end.show(form.EndTime);
    this.completed.set(form.Completed);
  }

  private moveEnd(): void {
    const start = this.start.value();
    if (start) this.end.show(endAfter(start));
  }
}
