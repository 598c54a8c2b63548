import { inject, Injectable } from '@angular/core';
import { TranslationService } from '#core/translation/translation.service';
import { NotificationService } from './notification.service';

/** A form on an open page or in an open modal. */
export interface OpenForm {
  /** Its page, or the content of its modal. */
  readonly element: HTMLElement;
  /** Whether it has unsaved data that the user has typed, chosen or uploaded. */
  readonly isFilled: () => boolean;
  /** Asks whether that may be lost, if the form has a question of its own. */
  readonly ask?: () => Promise<boolean>;
  /** It also asks when another page covers its own, not only when its page closes. */
  readonly asksWhenCovered?: () => boolean;
}

/** The open forms, and the question before one closes with unsaved data. */
@Injectable({ providedIn: 'root' })
export class OpenForms {
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly forms = new Set<OpenForm>();

  /** Adds a form, until the returned function is called. */
  add(form: OpenForm): () => void {
    this.forms.add(form);
    return () => this.forms.delete(form);
  }

  /** Last opened first. */
  all(): OpenForm[] {
    return [...this.forms].reverse();
  }

  /** The forms with unsaved data. */
  filled(): OpenForm[] {
    return this.all().filter((form) => form.isFilled());
  }

  /**
   * Asks before forms with unsaved data close, and resolves with whether they may: all of them unless some are given,
   * as before a reload. What several would ask is asked once.
   */
  async mayGo(forms: readonly OpenForm[] = this.filled()): Promise<boolean> {
    for (const ask of new Set(forms.map((form) => form.ask ?? this.ask)))
      if (!(await ask())) return false;
    return true;
  }

  private readonly ask = () =>
    this.alerts.confirm({
      header: this.translation.translate('lbl_Warning'),
      message: this.translation.translate('txt_leadFormCloseWarning'),
    });
}
