import { provideHttpClient } from '@angular/common/http';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it } from 'vitest';
import { CustomFieldType as Kind } from '#core/constants/form-codes';
import { CommunicationService } from '#core/events/communication.service';
import type {
  FieldOption,
  FieldSetting,
  FieldUpdate,
  FormContext,
} from '#core/models/field-setting';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { GlobalService } from '#core/state/global.service';
import { LeadInputsComponent } from './lead-inputs.component';

const options = (...labels: string[]) =>
  labels.map((Label, index) => ({ Value: index + 1, Label }));

let fixture: ComponentFixture<LeadInputsComponent>;
let reports: FieldUpdate[];

async function show(value: Partial<FieldSetting>, input?: FormContext, more = {}): Promise<void> {
  fixture = TestBed.createComponent(LeadInputsComponent);
  reports = [];
  fixture.componentInstance.onupdate.subscribe((update) => reports.push(update));
  await set({ value: { Label: 'Field', ...value }, input, ...more });
}

async function set(inputs: Record<string, unknown>): Promise<void> {
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
}

function find<T extends HTMLElement>(selector: string): T {
  return (fixture.nativeElement as HTMLElement).querySelector<T>(selector)!;
}

async function type(text: string): Promise<void> {
  find('ion-input').dispatchEvent(new CustomEvent('ionInput', { detail: { value: text } }));
  await fixture.whenStable();
}

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [provideHttpClient()] });
});

describe('a text field', () => {
  const name = { FieldName: 'Name', Type: Kind.Text, Required: true };

  it('reports its start value, and what was typed once the user leaves it', async () => {
    await show(name, { type: 'edit', data: { Name: 'Mei' } });
    expect(reports).toEqual([{ type: 'Name', modal: 'Mei' }]);

    await type('Mei Tan');
    expect(reports).toHaveLength(1);
    find('ion-input').dispatchEvent(new CustomEvent('ionBlur'));
    expect(reports.at(-1)).toEqual({ type: 'Name', modal: 'Mei Tan' });
  });

  it.each([
    ['create', false, ['Ann']],
    ['edit', false, []],
    ['edit', true, ['Ann']],
  ] as const)(
    'of a form of type %s, required: %s, takes the default %j',
    async (type, Required, start) => {
      await show({ ...name, Required, DefaultValue: 'Ann' }, { type, data: {} });
      expect(reports.map(({ modal }) => modal)).toEqual(start);
    },
  );

  it('follows a form that replaces its values, and keeps quiet about its own', async () => {
    await show(name, { type: 'create', data: { Name: 'Mei' } }, { enableOnChange: true });
    await type('Ann');
    find('ion-input').dispatchEvent(new CustomEvent('ionBlur'));
    await set({ input: { type: 'create', data: { Name: 'Ann' } } });
    expect(reports.map(({ modal }) => modal)).toEqual(['Mei', 'Ann']);

    await set({ input: { type: 'create', data: { Name: 'Priya' } } });
    expect(reports.at(-1)?.modal).toBe('Priya');
    await set({ input: { type: 'create', data: {} } });
    expect(find<HTMLIonInputElement>('ion-input').value).toBe('Priya');
  });

  it('takes a new record that repeats an earlier value', async () => {
    await show(name, { type: 'create', data: { Name: 'Ann' } }, { enableOnChange: true });
    await type('Bob');
    find('ion-input').dispatchEvent(new CustomEvent('ionBlur'));
    await set({ input: { type: 'create', data: { Name: 'Ann' } } });
    expect(find<HTMLIonInputElement>('ion-input').value).toBe('Ann');
  });

  it('says what is missing only after the check of the form', async () => {
    await show(name, { type: 'create', data: {} });
    expect(find('ion-input').classList).not.toContain('ion-invalid');
    await set({ input: { type: 'create', data: {}, invalid: true } });
    expect(find('ion-input').classList).toContain('ion-invalid');
    await type('M');
    expect(find('ion-input').classList).not.toContain('ion-invalid');
  });
});

it("reads a typed number by its organisation's marks, and shows what it has read", async () => {
  TestBed.inject(OrganisationTexts).setCulture({ culture: 'id-ID' });
  await show({ FieldName: 'Budget', Type: Kind.Number }, { type: 'edit', data: { Budget: '1.5' } });
  expect(find<HTMLIonInputElement>('ion-input').value).toBe('1,5');
  for (const [typed, modal, shown] of [
    ['25.000', 25_000, '25000'],
    ['-', '', ''],
  ]) {
    await type(String(typed));
    find('ion-input').dispatchEvent(new CustomEvent('ionBlur'));
    await fixture.whenStable();
    expect(reports.at(-1)).toEqual({ type: 'Budget', modal });
    expect(find<HTMLIonInputElement>('ion-input').value).toBe(shown);
  }
});

it('takes a limit of 0 characters for none', async () => {
  await show({ FieldName: 'Address1', Type: Kind.TextArea, MaxLength: 0 });
  expect(find<HTMLIonTextareaElement>('ion-textarea').maxlength).toBe(5000);
});

it('keeps what is typed into a field of a screen when its record is replaced', async () => {
  const title = { FieldName: 'title', Type: 'input' as const, data: '' };
  await show(title);
  await type('Call');
  await set({ value: { ...title, Label: 'Title' } });
  expect(find<HTMLIonInputElement>('ion-input').value).toBe('Call');
  await set({ value: { ...title, data: 'Visit' } });
  expect(find<HTMLIonInputElement>('ion-input').value).toBe('Visit');
});

describe('choices that are no longer on offer', () => {
  const wishes = { FieldName: 'Wishes', Type: Kind.Selection_Multiple };
  const sent = () =>
    reports.map(({ modal }) => [modal].flat().map((option) => (option as FieldOption).Value));

  it('stay with a stored record while others are ticked and unticked', async () => {
    const SelectionValues = options('Balcony', 'Pool', 'Study');
    await show({ ...wishes, SelectionValues }, { type: 'edit', data: { Wishes: '9,1' } });
    for (const value of [[1, 3], []]) {
      find('ion-select').dispatchEvent(new CustomEvent('ionChange', { detail: { value } }));
      await fixture.whenStable();
    }
    expect(sent()).toEqual([[1, '9'], [1, 3, '9'], ['9']]);
  });

  it.each([
    [{ type: 'edit', data: { Wishes: 9 } }, 9],
    [{ type: 'create', data: {} }, undefined],
    [{ type: 'duplicate', data: { Wishes: 9 } }, undefined],
  ])('of a single choice: %j starts with %s', async (form, start) => {
    const field = { ...wishes, Type: Kind.Selection_Single, DefaultValue: 8 };
    await show({ ...field, SelectionValues: options('Balcony', 'Pool') }, form);
    expect(sent()).toEqual([[start]]);
  });
});

describe('the fields of a lead', () => {
  const statuses = { FieldName: 'StatusId', Type: Kind.Selection_Single };

  it('offer the last status only to leads that exist', async () => {
    TestBed.inject(GlobalService).CrmStatusSettings = [{ Id: '4', Name: 'Lost', OrderNo: 99 }];
    const SelectionValues = options('Hot', 'Warm', 'Cold', 'Lost');
    await show({ ...statuses, SelectionValues }, { type: 'create', data: {} });
    expect(fixture.nativeElement.querySelectorAll('input[type=radio]')).toHaveLength(3);

    await show({ ...statuses, SelectionValues }, { type: 'edit', data: { StatusId: 4 } });
    expect(fixture.nativeElement.querySelectorAll('ion-select-option')).toHaveLength(4);
    expect(reports).toEqual([{ type: 'StatusId', modal: SelectionValues[3] }]);
  });

  it('ask for another project when a lead is copied', async () => {
    const SelectionValues = options('The Haverley', 'Marlow Quay');
    const project = { FieldName: 'PropertyId', Type: Kind.Selection_Single, SelectionValues };
    await show(project, { type: 'duplicate', data: { PropertyId: '2' } });
    expect(reports).toEqual([{ type: 'PropertyId', modal: {} }]);
    const choices = fixture.nativeElement.querySelectorAll('ion-select-option');
    expect([...choices].map(({ disabled }) => !!disabled)).toEqual([false, true]);
    expect(SelectionValues[1]).not.toHaveProperty('disable');
  });

  it('drop a source that the new project lacks', async () => {
    const source = { FieldName: 'SourceId', Label: 'Source', Type: Kind.Selection_Single };
    const [walkIn, friend] = options('Walk-in', 'Friend');
    const events = TestBed.inject(CommunicationService);
    await show(
      { ...source, SelectionValues: [walkIn!, friend!] },
      { type: 'create', data: { SourceId: 2 } },
    );

    const choose = async (project: string, SelectionValues: unknown[]) => {
      fixture.componentRef.setInput('value', { ...source, SelectionValues });
      events.setCurrentSelectedProjId(project);
      await fixture.whenStable();
    };
    await choose('A', [friend]);
    expect(reports).toHaveLength(1);
    await choose('', [walkIn]);
    expect(reports).toHaveLength(1);
    await choose('B', [walkIn]);
    expect(reports.at(-1)).toEqual({ type: 'SourceId', modal: {} });
  });
});

it('takes a date field as required when the service says so in a text', async () => {
  await show(
    { FieldName: 'Born', Type: Kind.Date, Required: 'true' },
    { type: 'create', data: {} },
  );
  expect(find<HTMLIonInputElement>('ion-input').label).toMatch(/\*$/);
});
