import { inject, signal } from '@angular/core';
import { PIPELINE_UPDATE, TaskType } from '#core/constants/task-codes';
import { Language } from '#core/constants/user-codes';
import { environment } from '#core/environment/environment';
import * as amounts from '#core/functions/amounts';
import { bindingOf, fillBindings } from '#core/functions/custom-form/bindings';
import { checkBindings, checkValues, type FieldStates } from '#core/functions/custom-form/checks';
import { displayText, storedText } from '#core/functions/custom-form/display';
import { type DateValue, formatDateAs } from '#core/functions/dates';
import { sameId } from '#core/functions/ids';
import { documentLinkBase } from '#core/functions/routes';
import type { CultureSetting } from '#core/models/culture-setting';
import type { FieldSetting, FormCheckResult, FormValues } from '#core/models/field-setting';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { CallingCodes } from './calling-codes';
import { PlainOperations } from './plain-operations';

/** Title keys of the tasks that aren't plain ones. */
const taskTitles = new Map<number, string>([
  [TaskType.NotesUpdate, 'lbl_NoteDetail'],
  [PIPELINE_UPDATE, 'lbl_LeadPinelineUpdate'],
]);

/** Operations whose texts follow the organisation's settings and the user's language. */
export class OrganisationTexts extends PlainOperations {
  protected readonly globals = inject(GlobalService);
  protected readonly translation = inject(TranslationService);
  protected readonly phones = inject(CallingCodes);
  private readonly culture = signal(amounts.DefaultCulture);

  /** The culture and currency of amounts that name none. */
  get cultureInfo(): Readonly<CultureSetting> {
    return this.culture();
  }
  setCultureInfo(culture: string | null | undefined, currency: string | null | undefined): void {
    this.culture.set({
      culture: culture || amounts.DefaultCulture.culture,
      currency: currency || amounts.DefaultCulture.currency,
    });
  }

  /** An amount as its culture writes money, such as "S$1,234.5"; empty for 0. */
  formatCurrency(
    value: amounts.Amount,
    culture?: string | null,
    currency?: string | null,
    leastDigits?: number,
  ): string {
    const setting = {
      culture: culture || this.cultureInfo.culture,
      currency: currency || this.cultureInfo.currency,
    };
    return amounts.formatAmount(value, setting, leastDigits);
  }
  /** As `formatCurrency`; a prefix, or else the currency that was named, stands in place of the symbol. */
  currencyFormatter(
    value: amounts.Amount,
    culture?: string | null,
    currency?: string | null,
    leastDigits?: number,
    prefix?: string | null,
  ): string {
    const text = this.formatCurrency(value, culture, currency, leastDigits);
    const start = prefix || currency;
    return start ? amounts.withPrefix(start, text) : text;
  }
  /** The number that an amount text shows. */
  unFormatCurrencyVal(text: string, culture = this.cultureInfo.culture): number {
    return amounts.readAmount(text, culture);
  }

  /** How the organisation writes days, such as "dd/MM/yyyy". */
  get datePattern(): string {
    return this.globals.orgSettings.DateTimeFormat || 'dd/MM/yyyy';
  }
  /** A day with its name, such as "Fri, 05/03/2021". */
  getDisplayDateFormat(date: DateValue): string {
    return formatDateAs(date, `EEE, ${this.datePattern}`);
  }
  /** A priority such as "2nd Priority"; null when there is none. */
  getPriorityText(priority: number | null | undefined): string | null {
    if (!priority) return null;
    return sameId(this.globals.User?.Language, Language.English)
      ? `${this.OrdinalNumber(priority)} ${this.translation.translate('lbl_Priority')}`
      : this.translation.translate('lbl_UnitPriority').replace('{0}', String(priority));
  }
  /** The title of a task's modal. */
  getTaskTitle(taskType: number): string {
    return this.translation.translate(taskTitles.get(taskType) ?? 'lbl_TaskDetail');
  }

  /** The text of a field in a read-only form; null when the stored choice is gone. */
  getDisplayValueInCustomFormFields(values: FormValues, field: FieldSetting): string | null {
    return displayText(values, field, this.datePattern, this.translate);
  }
  /** The text of a stored value in detail views. */
  getFormFieldValue(field: FieldSetting, value: unknown): string {
    return storedText(field, value, this.datePattern);
  }
  /** Fills the bindings that a form's fields write into from stored values; true when there was any. */
  updateBindingValue(
    fields: readonly FieldSetting[] | null | undefined,
    values: FormValues,
    bindings: FormValues,
  ): boolean {
    return fillBindings(fields, values, bindings, this.phones.codes());
  }
  /** A stored value as its field edits it. */
  getBindingObj(field: FieldSetting, value: unknown): unknown {
    return bindingOf(field, value, this.phones.codes());
  }
  /** Checks all fields of a form while they are edited and marks those that fail. */
  validateCustomForm(
    fields: readonly FieldSetting[],
    bindings: FormValues,
    states: FieldStates,
    message: string,
  ): Pick<FormCheckResult, 'valid' | 'message'> {
    return checkBindings(fields, bindings, states, message, this.translate);
  }
  /** Checks a form's values up to the first field that fails. */
  checkFormValid(values: FormValues, fields: readonly FieldSetting[]): FormCheckResult {
    return checkValues(values, fields, this.translate);
  }

  /** The start of every link to a stored document. It carries the sign-in token: never log, share or store it. */
  getDocumentViewBaseLink(): string {
    return documentLinkBase(environment.DOC_VIEW_PATH, this.globals.User);
  }

  private readonly translate = (key: string) => this.translation.translate(key);
}
