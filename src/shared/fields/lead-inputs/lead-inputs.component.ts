import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  Injector,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { CallingCodes } from '#core/contacts/calling-codes';
import { CommunicationService } from '#core/events/communication.service';
import { isFilled, withStoredChoices } from '#core/functions/custom-form/field-values';
import { sameId } from '#core/functions/ids';
import type { FieldSetting, FieldUpdate, FormContext } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { NvDatetimeComponent } from '#shared/pickers/date-time/date-time.component';
import { captionOf, faultOf } from '../field-faults';
import { PhoneFieldComponent } from '../phone-field/phone-field.component';
import { SelectFieldComponent } from '../select-field/select-field.component';
import { StatusChipsComponent } from '../status-chips/status-chips.component';
import { type FieldValue, isStored, meaningOf, startValue, withoutDefault } from '../stored-value';
import { TextFieldComponent } from '../text-field/text-field.component';
import { drawingOf, textKinds } from './drawing';
import { EditedValue } from './edited-value';
import { attribution, offeredChoices, withLocked } from './lead-choices';

/**
 * One configured field of a form. The form keeps the values; the field emits each new one, including its start value.
 */
@Component({
  selector: 'app-lead-inputs',
  imports: [
    NvDatetimeComponent,
    PhoneFieldComponent,
    SelectFieldComponent,
    StatusChipsComponent,
    TextFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './lead-inputs.component.html',
  styleUrl: './lead-inputs.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadInputsComponent {
  private readonly globals = inject(GlobalService);
  private readonly phones = inject(CallingCodes);
  private readonly translation = inject(TranslationService);
  private readonly texts = inject(OrganisationTexts);
  private readonly injector = inject(Injector);

  readonly value = input.required<FieldSetting>();
  readonly input = input<FormContext>();
  /** All fields drawn together with this one. */
  readonly allFieldConfig = input<readonly FieldSetting[]>([]);
  /** The form replaces its values while the field is on show. */
  readonly enableOnChange = input(false);
  /** Never draws the section around a lead's source and campaign. */
  readonly skipGrouping = input(false);
  readonly onupdate = output<FieldUpdate>();

  protected readonly edited = new EditedValue(
    this.value,
    () => this.texts.culture().culture,
    (update) => this.onupdate.emit(update),
  );
  /** The project of a copied lead: the copy needs another one. */
  private readonly lockedProject = signal<Id | undefined>(undefined);
  private readonly record = computed(() => this.input()?.data);

  protected readonly options = computed(() => {
    const isNewLead = this.input()?.type !== 'edit';
    const options = offeredChoices(this.value(), isNewLead, this.leadStates());
    return withLocked(options, this.lockedProject());
  });
  protected readonly drawing = computed(() => drawingOf(this.value(), this.options().length));
  protected readonly textKind = computed(() => textKinds.get(this.value().Type) ?? 'text');
  protected readonly readOnly = computed(() => !!this.value().ReadOnly);
  protected readonly caption = computed(() => captionOf(this.value()));
  protected readonly chipsCaption = computed(() =>
    captionOf(this.value(), this.translation.translate('lbl_StatusType')),
  );
  protected readonly fault = computed(() => {
    const key = this.input()?.invalid ? faultOf(this.value(), this.edited.value()) : undefined;
    return key && this.translation.translate(key);
  });
  protected readonly attribution = computed(() =>
    attribution(this.value(), this.skipGrouping() ? [] : this.allFieldConfig()),
  );

  constructor() {
    let started = false;
    // After the rendering, so that forms may change any state when they get the value.
    afterRenderEffect(() => {
      const record = this.record();
      untracked(() => (started ? this.readAgain(record) : this.start()));
      started = true;
    });
    inject(CommunicationService)
      .onLeadFormProjectUpdate()
      .pipe(takeUntilDestroyed())
      .subscribe((project) => {
        // The project's choices arrive with the next rendering.
        if (isFilled(project))
          afterNextRender(() => this.dropLostChoice(), { injector: this.injector });
      });
  }

  /** Shows a stored value in the field's own format, and emits it. */
  getFeildValue(field: FieldSetting, stored: unknown): void {
    this.edited.show(meaningOf(field, stored, this.phones.codes()));
  }

  private start(): void {
    const field = this.offered();
    const form = this.input();
    if (!form?.data) return;
    if (form.type === 'task') return this.edited.show(form.data as FieldValue);
    const isRecord = form.type === 'edit';
    const stored = startValue(isRecord ? withoutDefault(field) : field, form.data);
    if (field.FieldName === 'PropertyId' && form.type === 'duplicate' && isFilled(stored)) {
      this.lockedProject.set(stored as Id);
      return this.edited.show({});
    }
    this.getFeildValue(
      isRecord ? withStoredChoices(field, form.data[field.FieldName]) : field,
      stored,
    );
  }

  /** A record without a value for the field leaves what it shows. */
  private readAgain(record: FormContext['data']): void {
    const stored = record?.[this.value().FieldName];
    if (this.enableOnChange() && isStored(stored) && !this.edited.isOwn(stored))
      this.getFeildValue(this.offered(), stored);
  }

  /** After a change of project, whose sources and campaigns may lack the chosen one. An edit can't change it. */
  private dropLostChoice(): void {
    const isProjects = ['SourceId', 'CampaignId'].includes(this.value().FieldName);
    if (!isProjects || this.input()?.type === 'edit') return;
    const chosen = this.edited.choice();
    const left = chosen.filter((choice) =>
      this.options().some(({ Value }) => sameId(Value, choice.Value)),
    );
    if (left.length < chosen.length) this.edited.pick(left);
  }

  private offered(): FieldSetting {
    return { ...this.value(), SelectionValues: [...this.options()] };
  }

  private leadStates(): readonly { Id: Id; OrderNo: number }[] {
    const { FieldName } = this.value();
    if (FieldName === 'StatusId') return this.globals.CrmStatusSettings;
    return FieldName === 'StageId' ? this.globals.CrmStageSettings : [];
  }
}
