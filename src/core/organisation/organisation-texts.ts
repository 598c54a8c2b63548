import { inject, Injectable, signal } from '@angular/core';
import { PIPELINE_UPDATE, TaskType } from '#core/constants/task-codes';
import { Language } from '#core/constants/user-codes';
import { environment } from '#core/environment/environment';
import { type Amount, DefaultCulture, formatAmount } from '#core/functions/amounts';
import { storedText } from '#core/functions/custom-form/display';
import { type DateValue, formatDateAs } from '#core/functions/dates';
import { sameId } from '#core/functions/ids';
import { documentLinkBase } from '#core/functions/routes';
import { ordinal } from '#core/functions/texts';
import type { CultureSetting } from '#core/models/culture-setting';
import type { FieldSetting } from '#core/models/field-setting';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';

/** Title keys of the tasks that aren't plain ones. */
const taskTitles = new Map<number, string>([
  [TaskType.NotesUpdate, 'lbl_NoteDetail'],
  [PIPELINE_UPDATE, 'lbl_LeadPinelineUpdate'],
]);

/** The organisation's settings replace what is missing here. */
type CultureChoice = { [K in keyof CultureSetting]?: string | null };

/** Texts that follow the organisation's settings and the user's language. */
@Injectable({ providedIn: 'root' })
export class OrganisationTexts {
  private readonly globals = inject(GlobalService);
  private readonly translation = inject(TranslationService);
  private readonly defaultCulture = signal(DefaultCulture);

  /** The culture and currency of amounts that name none. */
  readonly culture = this.defaultCulture.asReadonly();

  setCulture(choice: CultureChoice): void {
    this.defaultCulture.set(completed(choice, DefaultCulture));
  }
  /** An amount as its culture writes money, such as "S$1,234.5"; empty for 0. */
  money(value: Amount, choice: CultureChoice = {}, leastDigits?: number): string {
    return formatAmount(value, completed(choice, this.culture()), leastDigits);
  }

  /** How the organisation writes days, such as "dd/MM/yyyy". */
  get datePattern(): string {
    return this.globals.orgSettings.DateTimeFormat || 'dd/MM/yyyy';
  }
  /** A day with its name, such as "Fri, 05/03/2021". */
  dayWithName(date: DateValue): string {
    return formatDateAs(date, `EEE, ${this.datePattern}`);
  }
  /** A priority such as "2nd Priority"; null when there is none. */
  priority(priority: number | null | undefined): string | null {
    if (!priority) return null;
    return sameId(this.globals.User?.Language, Language.English)
      ? `${ordinal(priority)} ${this.translation.translate('lbl_Priority')}`
      : this.translation.translate('lbl_UnitPriority').replace('{0}', String(priority));
  }
  /** The text of a form field's stored value in detail views. */
  storedValue(field: FieldSetting, value: unknown): string {
    return storedText(field, value, this.datePattern);
  }
  /** The title of a task's modal. */
  taskTitle(taskType: number): string {
    return this.translation.translate(taskTitles.get(taskType) ?? 'lbl_TaskDetail');
  }

  /** The start of every link to a stored document. It carries the sign-in token: never log, share or store it. */
  documentLinkBase(): string {
    return documentLinkBase(environment.DOC_VIEW_PATH, this.globals.User);
  }
}

function completed({ culture, currency }: CultureChoice, by: CultureSetting): CultureSetting {
  return { culture: culture || by.culture, currency: currency || by.currency };
}
