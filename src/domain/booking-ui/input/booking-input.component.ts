import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { CustomFieldType } from '#core/constants/form-codes';
import { CallingCodes } from '#core/contacts/calling-codes';
import { readNumber } from '#core/functions/amounts';
import { type DateValue, isUnreadable, UNREADABLE_DATE } from '#core/functions/dates';
import { sameMeaning } from '#core/functions/same-data';
import type {
  FieldOption,
  FieldSetting,
  FieldUpdate,
  FormContext,
} from '#core/models/field-setting';
import type { PhoneValue } from '#core/models/phone-value';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectService } from '#domain/projects/project.service';
import { captionOf } from '#shared/fields/field-faults';
import { textKinds } from '#shared/fields/lead-inputs/drawing';
import { LeadInputsComponent } from '#shared/fields/lead-inputs/lead-inputs.component';
import { PhoneFieldComponent } from '#shared/fields/phone-field/phone-field.component';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import { chosenOptions, withoutDefault } from '#shared/fields/stored-value';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import {
  type DateChange,
  NvDatetimeComponent,
} from '#shared/pickers/date-time/date-time.component';
import { asDate } from '#shared/pickers/date-time/typed-date';
import type { Place } from '#shared/pickers/places/parsed-address';
import { PlaceSearchComponent } from '#shared/pickers/places/place-search.component';
import { controlOf, offersLeads } from './controls';
import {
  boxText,
  emptyEntry,
  faultKey,
  isBlank,
  looksFailing,
  numberText,
  startEntry,
} from './entries';
import type { FieldRecord } from './field-record';

/** What a form passes to a field: whether its check has failed, and start values by field name. */
export type FieldState = Pick<FormContext, 'invalid' | 'data'>;

/** Milliseconds after which an amount of 0 is cleared. */
const ZERO_AMOUNT_DELAY = 200;

/** One configured field of a booking or unit interest. It keeps its value in its section's record, at each keystroke. */
@Component({
  selector: 'app-nv-booking-input',
  imports: [
    IonToggle,
    LeadInputsComponent,
    NvDatetimeComponent,
    PhoneFieldComponent,
    PlaceSearchComponent,
    SelectFieldComponent,
    TextFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './booking-input.component.html',
  styleUrl: './booking-input.component.scss',
  host: {
    '[attr.data-field]': 'name()',
    '[class.failing]': 'failing()',
    '[hidden]': '!control()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvBookingInputComponent {
  private readonly phones = inject(CallingCodes);
  private readonly projects = inject(ProjectService);
  private readonly texts = inject(OrganisationTexts);
  private readonly translation = inject(TranslationService);

  readonly value = input.required<FieldSetting>();
  readonly inputBindingValue = input.required<FieldRecord>();
  /** For a mark that a whole section shares, beside those of the record, and for start values. */
  readonly input = input<FieldState>();
  /** The value is a lead's own: it can't be changed here, but another lead can take its place. */
  readonly locked = input(false);
  /** The user wants to take the buyer from a lead. */
  readonly onSelectBuyer = output();
  /** The user has chosen a suggested place. */
  readonly onPopulateAddress = output<{ AddressToPopulate: Place }>();
  /** A field that only the form can fill was tapped. */
  readonly onTextSelectClick = output();
  /** A start value, a pick from a long list, or the value of a field that a screen built itself. */
  readonly onupdate = output<FieldUpdate>();

  /** How the project's numbers are written. */
  private readonly culture = computed(
    () => this.projects.selectedProject?.CultureInfo || this.texts.culture().culture,
  );
  /** What the user is typing into a number box. Once left, it shows the bare number, from which digits can be deleted. */
  protected readonly typed = signal('');
  private zeroTimer?: ReturnType<typeof setTimeout>;

  protected readonly name = computed(() => this.value().FieldName);
  protected readonly entry = computed(() => this.inputBindingValue().get(this.name()));
  protected readonly control = computed(() => controlOf(this.value()));
  protected readonly caption = computed(() => captionOf(this.value()));
  protected readonly readOnly = computed(() => this.locked() || !!this.value().ReadOnly);
  protected readonly textKind = computed(() => textKinds.get(this.value().Type) ?? 'text');
  protected readonly offersLeads = computed(() => offersLeads(this.value()));
  protected readonly isList = computed(
    () => this.value().Type === CustomFieldType.Selection_Multiple,
  );

  private readonly isNumber = computed(() => this.value().Type === CustomFieldType.Number);
  protected readonly text = computed(() =>
    this.isNumber()
      ? numberText(this.entry(), this.typed(), this.culture())
      : boxText(this.entry()),
  );
  protected readonly chosen = computed(() => chosenOptions(this.entry()));
  protected readonly isOn = computed(() => sameMeaning(this.entry(), true));
  protected readonly date = computed(() =>
    isUnreadable(this.entry()) ? UNREADABLE_DATE : asDate(this.entry() as DateValue | undefined),
  );
  protected readonly phone = computed<PhoneValue>(() => {
    const { value = '', number = '' } = (this.entry() ?? {}) as Partial<PhoneValue>;
    return { value, number };
  });

  protected readonly isMarked = computed(
    () => !!this.input()?.invalid || this.inputBindingValue().isMarked(this.name()),
  );
  protected readonly failing = computed(
    () => this.isMarked() && looksFailing(this.value(), this.entry()),
  );
  protected readonly fault = computed(() =>
    this.failing() ? this.translation.translate(faultKey(this.value(), this.entry())) : undefined,
  );

  constructor() {
    effect(() => {
      const [record, name] = [this.inputBindingValue(), this.name()];
      untracked(() => this.start(record, name));
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.zeroTimer));
  }

  protected enter(entry: unknown): void {
    this.inputBindingValue().enter(this.name(), entry);
  }

  protected type(text: string): void {
    if (!this.isNumber()) return this.enter(text);
    this.typed.set(text);
    this.enter(readNumber(text, this.culture()) ?? null);
    if (this.name() === 'Amount') this.wipeZeroSoon();
  }

  protected pick(options: FieldOption[]): void {
    this.enter(this.isList() ? options : (options[0] ?? {}));
    if (this.isList() && this.control() === 'search')
      this.onupdate.emit({ type: this.name(), modal: options });
  }

  /** The box also reports when it is left as it was. */
  protected updatePhone(phone: PhoneValue): void {
    const { value, number } = this.phone();
    if (phone.value !== value || phone.number !== number) this.enter(phone);
  }

  /** A required box also reports that it was left empty. */
  protected updateDate({ date, valid }: DateChange): void {
    if (date?.getTime() !== this.date()?.getTime()) this.enter(date ?? (valid ? null : undefined));
  }

  private start(record: FieldRecord, name: string): void {
    const entry = record.get(name);
    if (this.control() === 'own' || !isBlank(entry)) return;
    const field = record.isStored ? withoutDefault(this.value()) : this.value();
    const start = startEntry(field, this.input()?.data, this.phones.codes());
    record.set(name, start ?? entry ?? emptyEntry(field));
    if (start !== undefined)
      this.onupdate.emit({ type: name, modal: start as FieldUpdate['modal'] });
  }

  /** Reads the entry only when the time is up: a 0 may have become "0.5" by then. */
  private wipeZeroSoon(): void {
    clearTimeout(this.zeroTimer);
    this.zeroTimer = setTimeout(() => {
      if (!Number(this.entry())) this.inputBindingValue().set(this.name(), '');
    }, ZERO_AMOUNT_DELAY);
  }
}
