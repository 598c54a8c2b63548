import { CustomFieldType as Type } from '#core/constants/form-codes';
import type { FieldSetting } from '#core/models/field-setting';
import { reservationOf } from './reservation';
import { isHidden } from './visitor-fields';
import { VisitorForm } from './visitor-form';

const project: FieldSetting = {
  FieldName: 'PropertyId',
  Label: '',
  Type: Type.Selection_Multiple,
  Required: true,
  SelectionValues: ['Zinc', 'Birch', 'alder'].map((name) => ({ Value: name, Label: name })),
};
const campaign = (Attribute: string): FieldSetting => ({
  FieldName: 'CampaignId',
  Label: '',
  Type: Type.Selection_Single,
  SelectionValues: [
    { Value: 'all', Label: '' },
    { Value: 'tied', Label: '', Attribute },
  ],
});

function formOf(projectId: string, fields = [project]): VisitorForm {
  return new VisitorForm({
    fields,
    projectId,
    agentId: '',
    translate: String,
    log: { write: vi.fn() },
  });
}
const choices = (form: VisitorForm, place: number) =>
  form.sections().main[place]?.SelectionValues?.map(({ Value }) => Value);

describe("a visitor's form", () => {
  it.each([
    ['Zinc', ['Zinc', 'alder', 'Birch'], true],
    ['unknown', ['alder', 'Birch', 'Zinc'], false],
    ['', ['Zinc', 'Birch', 'alder'], false],
  ])('for the project "%s" offers %j; hidden: %s', (projectId, expected, hidden) => {
    const form = formOf(projectId);
    expect(choices(form, 0)).toEqual(expected);
    expect(form.sections().main.some(isHidden)).toBe(hidden);
  });

  it.each([Type.Selection_Multiple, Type.Selection_Single])(
    'offers the campaigns of the project last chosen in a field of type %s',
    (type) => {
      const field = { ...project, Type: type };
      const form = formOf('Zinc', [campaign('["BIRCH"]'), field]);
      const offeredFor = (Value: string) => {
        const option = { Value, Label: '' };
        form.take(field, {
          type: 'PropertyId',
          modal: type === Type.Selection_Single ? option : [option],
        });
        return choices(form, 1);
      };
      expect(['Zinc', 'Birch'].map(offeredFor)).toEqual([['all'], ['tied', 'all']]);
    },
  );

  it("keeps all campaigns when their projects can't be read", () => {
    const form = formOf('Zinc', [project, campaign('no list')]);
    form.patch({ PropertyId: 'Zinc' });
    expect(choices(form, 1)).toEqual(['all', 'tied']);
  });
});

it('a reservation falls back on the list price and on the name', () => {
  const Fields = [
    { FieldName: 'formatPrice', Value: '', Value2: 0 },
    { FieldName: 'formatListPrice', Value: 'S$900', Value2: 900 },
  ];
  const visitor = { Name: 'Vera', SendCommunication: true };
  expect(
    reservationOf({ Id: 'u', Fields }, 'p', visitor, new Date(2026, 2, 5, 9, 5, 7)),
  ).toMatchObject({
    Price: 900,
    BookingDate: '2026-3-5T09:05:07',
    Buyers: [{ Index: 1, LastName: 'Vera' }],
  });
});
