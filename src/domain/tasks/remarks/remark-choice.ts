import { computed, signal } from '@angular/core';
import type { FieldOption } from '#core/models/field-setting';

/** The `Value` of the choice that lets the user write a remark. */
export const OTHERS = 0;

/** A remark on a task: one of the organisation's ready-made ones, or the user's own. */
export class RemarkChoice {
  private readonly choice = signal<FieldOption | undefined>(undefined);

  /** The remark as it is sent. */
  readonly text = signal('');
  readonly chosen = this.choice.asReadonly();
  readonly isTyped = computed(() => this.choice()?.Value === OTHERS);

  constructor(readonly options: readonly FieldOption[]) {}

  /** Selects the choice with the same text as the remark, or else "Others". */
  show(text: string): void {
    const typed = text ? this.options.find(({ Value }) => Value === OTHERS) : undefined;
    this.choice.set(this.readyMade(text) ?? typed);
    this.text.set(text);
  }

  /** A ready-made remark replaces the text; "Others" keeps only what was typed. */
  choose(option: FieldOption | undefined): void {
    if (option?.Value !== OTHERS) this.text.set(option?.Label ?? '');
    else if (this.readyMade(this.text())) this.text.set('');
    this.choice.set(option);
  }

  private readyMade(text: string): FieldOption | undefined {
    return this.options.find(({ Value, Label }) => Value !== OTHERS && Label === text);
  }
}
