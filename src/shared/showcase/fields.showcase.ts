import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  signal,
  type WritableSignal,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CustomFieldType as Kind, TextFieldKind } from '../../core/constants/form-codes';
import { writeUpdate } from '../../core/functions/custom-form/payload';
import type {
  FieldOption,
  FieldSetting,
  FieldUpdate,
  FormContext,
  FormValues,
} from '../../core/models/field-setting';
import { GlobalService } from '../../core/state/global.service';
import { UiUtilService } from '../../core/utility/ui-util.service';
import { LeadInputsComponent } from '../fields/lead-inputs/lead-inputs.component';
import { type DateChange, NvDatetimeComponent } from '../pickers/date-time/date-time.component';

const options = (labels: string): FieldOption[] =>
  labels.split(', ').map((Label, index) => ({ Value: index + 1, Label }));

const field = (
  FieldName: string,
  Label: string,
  Type: FieldSetting['Type'],
  more?: Partial<FieldSetting>,
): FieldSetting => ({ FieldName, Label, Type, ...more });

const countries =
  'Singapore, Malaysia, Indonesia, Thailand, Vietnam, China, Japan, India, Australia, France, Germany, Norway';

/** A configured form with every kind of field, and the date and time fields alone. */
@Component({
  selector: 'app-fields-showcase',
  imports: [IonContent, IonHeader, IonTitle, IonToolbar, LeadInputsComponent, NvDatetimeComponent],
  templateUrl: './fields.showcase.html',
  styles: `
    .sets {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, 320px), 1fr));
      gap: var(--nv-4);
      padding-block: var(--nv-4);
    }

    .nv-card {
      padding: var(--nv-4);
    }

    h2 {
      margin: 0 0 var(--nv-4);
      font: var(--nv-heading);
    }
  `,
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FieldsShowcaseComponent {
  private readonly ui = inject(UiUtilService);

  protected readonly buyer = [
    field('Name', 'Name', Kind.Text, { Required: true }),
    field('Mobile', 'Mobile', Kind.Phonefield, { Required: true }),
    field('Email', 'E-mail', Kind.Email, { Required: true }),
    field('BirthDate', 'Date of birth', Kind.Date),
    field('Address', 'Address', Kind.TextArea),
    field('Budget', 'Budget', Kind.Number),
    field('Country', 'Nationality', Kind.Selection_Single, {
      Required: true,
      SelectionValues: options(countries),
    }),
  ];
  protected readonly enquiry = [
    field('StatusId', 'Status', Kind.Selection_Single, {
      Required: true,
      SelectionValues: [
        { Value: 1, Label: 'Hot', IconClass: 'owicon-circle' },
        { Value: 2, Label: 'Warm', IconClass: 'owicon-circle' },
        { Value: 3, Label: 'Cold', IconClass: 'owicon-circle' },
      ],
    }),
    field('PropertyId', 'Project', Kind.Selection_Single, {
      SelectionValues: options('The Haverley, Marlow Quay, Lantern Yard'),
    }),
    field('SourceId', 'Source', Kind.Selection_Single, {
      SelectionValues: options('Walk-in, Website, Friend'),
    }),
    field('CampaignId', 'Campaign', Kind.Selection_Single, {
      SelectionValues: options('Spring launch, Open house'),
    }),
    field('Wishes', 'Looks for', Kind.Selection_Multiple, {
      SelectionValues: options('High floor, Pool view, Near the station'),
    }),
    field('Languages', 'Speaks with', Kind.Selection_Multiple, {
      SelectionValues: options(countries),
    }),
  ];
  protected readonly own = [
    field('from', 'Stage', TextFieldKind.Input, { data: 'Viewing', ReadOnly: true }),
    field('password', 'Password', TextFieldKind.Password, { data: '' }),
    field('remarks', 'Remarks', TextFieldKind.TextArea, { Required: true, MaxLength: 399 }),
    field('phone', 'Mobile', Kind.Phonefield, { ReadOnly: true }),
    field('locked', 'Source', Kind.Selection_Single, {
      ReadOnly: true,
      SelectionValues: options('Walk-in'),
      Required: true,
    }),
  ];

  protected readonly values = signal<FormValues>({
    Name: 'Daniel Okafor',
    Mobile: '+65 91234567',
    Email: 'daniel@okafor.example',
    BirthDate: '1988-3-5',
    Address: '12 Cressida Road\n#04-11',
    Country: '3',
    StatusId: 1,
    Wishes: '3,1',
  });
  /** What was filled into the empty form. */
  protected readonly added = signal<FormValues>({});
  protected readonly refused = signal(false);
  protected readonly full = computed<FormContext>(() => ({ type: 'edit', data: this.values() }));
  protected readonly empty = computed<FormContext>(() => ({
    type: 'create',
    data: {},
    invalid: this.refused(),
  }));
  protected readonly day = new Date(2027, 2, 16);
  protected readonly moment = new Date(2027, 2, 16, 10, 30);
  /** What the last touched field reported. */
  protected readonly report = signal('');

  constructor() {
    const globals = inject(GlobalService);
    globals.orgSettings = {
      ...globals.orgSettings,
      CountryCodes: JSON.stringify([
        { value: '65', text: 'Singapore (+65)' },
        { value: '60', text: 'Malaysia (+60)' },
        { value: '84', text: 'Vietnam (+84)' },
      ]),
    };
  }

  protected keep(
    update: FieldUpdate,
    { Type }: FieldSetting,
    form: WritableSignal<FormValues> = this.values,
  ): void {
    const values = { ...form() };
    writeUpdate(values, Type as Kind, update);
    form.set(values);
    this.tell(update);
  }

  /** Checks the empty form, and tells what a request would carry. */
  protected save(): void {
    const { valid, message } = this.ui.checkFormValid(this.added(), this.buyer);
    this.refused.set(!valid);
    this.report.set(valid ? JSON.stringify(this.added()) : message);
  }

  protected tell(update: FieldUpdate | DateChange): void {
    this.report.set(JSON.stringify(update));
  }
}
