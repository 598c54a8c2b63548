import { CustomFieldType as Type } from '#core/constants/form-codes';
import { interestSections } from './interest-sections';

it('an interest lists the fields that have a value, and every yes or no', () => {
  const SelectionValues = [{ Value: 0, Label: 'None' }];
  const general = Object.entries({
    Loan: Type.Yes_No,
    Rooms: Type.Number,
    Pets: Type.Selection_Single,
    Until: Type.Date,
  }).map(([FieldName, type]) => ({ FieldName, Label: FieldName, Type: type, SelectionValues }));
  const interest = { Id: 'i', BuyerData: null, Rooms: 0, Pets: 0, Until: '2026-03-05T00:00:00' };
  const format = { datePattern: 'dd/MM/yyyy', translate: (key: string) => key };
  expect(interestSections(interest, { buyer: general, general }, format)).toMatchObject({
    buyer: null,
    general: [{ value: 'lbl_No' }, { value: 'None' }, { value: '05/03/2026' }],
  });
});
