import { computed, signal } from '@angular/core';

/** The mode in which taps mark the entries of a list, and the marks. */
export class SelectMode<T> {
  private readonly on = signal(false);
  private readonly marks = signal<ReadonlySet<T>>(new Set());

  readonly isOn = this.on.asReadonly();
  /** The marked entries, in the order in which they were marked. */
  readonly marked = computed(() => [...this.marks()]);
  readonly allMarked = computed(() => this.entries().every((entry) => this.has(entry)));

  /** @param options `endsWhenEmpty` leaves the mode when the last mark is taken away. */
  constructor(
    private readonly entries: () => readonly T[],
    private readonly options: { endsWhenEmpty?: boolean } = {},
  ) {}

  has(entry: T): boolean {
    return this.marks().has(entry);
  }

  /** Enters the mode with nothing marked. */
  start(): void {
    this.on.set(true);
  }

  /** Marks or unmarks an entry; the first mark enters the mode. */
  toggle(entry: T): void {
    const marks = new Set(this.marks());
    if (!marks.delete(entry)) marks.add(entry);
    this.take(marks);
  }

  /** Marks everything in the list's order, or nothing when everything is marked. */
  toggleAll(): void {
    this.take(new Set(this.allMarked() ? [] : this.entries()));
  }

  /** Leaves the mode and drops the marks. */
  end(): void {
    this.marks.set(new Set());
    this.on.set(false);
  }

  private take(marks: ReadonlySet<T>): void {
    this.marks.set(marks);
    this.on.set(marks.size > 0 || !this.options.endsWhenEmpty);
  }
}
