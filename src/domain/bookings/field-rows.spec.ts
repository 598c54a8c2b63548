import type { FieldSetting } from '#core/models/field-setting';
import { bookingDateLabels } from './date-labels';
import { buyerRows } from './field-rows';

const translate = (key: string) => key;

describe('buyerRows', () => {
  it('has all required fields first, then optional ones with a value or a yes or no', () => {
    const none = { Value: 0, Label: 'None' };
    const fields: FieldSetting[] = [
      { FieldName: 'Passport', Label: 'Passport', Type: 1, Required: 0 },
      { FieldName: 'First', Label: 'First home', Type: 5, Required: 0 },
      { FieldName: 'Born', Label: '', Type: 7, Required: 0 },
      { FieldName: 'Use', Label: 'Use', Type: 3, Required: 0, SelectionValues: [none] },
      { FieldName: 'Race', Label: 'Race', Type: 3, Required: 1, SelectionValues: [] },
      { FieldName: 'Mobile', Label: 'Mobile', Type: 9, Required: 1 },
      { FieldName: 'Unused', Label: 'Unused', Type: 5 },
    ];
    const buyer = { Passport: '', Born: '1990-05-04T00:00:00', Use: 0, Race: 1 };
    expect(buyerRows(fields, buyer, { datePattern: 'dd/MM/yyyy', translate })).toEqual([
      { label: 'Mobile', value: '' },
      { label: 'First home', value: 'lbl_No' },
      { label: 'Born', value: '04/05/1990' },
      { label: 'Use', value: 'None' },
    ]);
  });
});

describe('bookingDateLabels', () => {
  const statuses = [
    { Id: '441850002', Name: 'Reserved' },
    { Id: '441850003', Name: 'Sold' },
    { Id: '441850010', Name: '' },
  ];

  it.each([
    [false, 'Sold txt_Date'],
    [true, 'QDR_lbl_BookingDate'],
  ])('names the dates after the statuses that have a name (isQDR: %s)', (isQDR, BookLabel) => {
    expect(bookingDateLabels(statuses, translate, { isQDR })).toEqual({
      ReserveLabel: 'Reserved txt_Date',
      BookLabel,
      SPASignLabel: 'SPA Date',
      SPAStampLabel: 'SPA Stamp Date',
    });
  });
});
