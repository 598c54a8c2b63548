import { cardTexts, holdEnd } from './card-texts';

describe('the texts of a unit card', () => {
  it('gives each field its place, and leaves out those without a value', () => {
    const Fields = [
      { FieldName: 'Name', Prefix: 'Unit', Value: '#01-02', StaticField: true },
      { FieldName: 'Type', Value: '', Suffix: 'rooms', StaticField: false },
      { FieldName: 'Area', Value: '67', Suffix: ' sqm', StaticField: false, DisplayOrder: 1 },
      { FieldName: 'StatusId', Value: '200' },
      { FieldName: 'PriceLine1', Prefix: 'from', Value: '$900' },
      { FieldName: 'PriceLine2', Prefix: 'Furnished', Value: '$950', Suffix: 'net' },
      { FieldName: 'PSF2', Value: '$12', Suffix: 'psf' },
    ];
    expect(cardTexts({ Id: 1, Fields })).toEqual({
      title: 'Unit #01-02',
      type: '',
      facts: [{ text: '67 sqm', icon: '', parted: true }],
      prices: [
        { label: '', amount: 'from $900', psf: '' },
        { label: 'Furnished', amount: '$950 net', psf: '($12 psf)' },
      ],
    });
  });

  it.each([
    [10, 90, 'lbl_UnitListHoldMsg2', '11:30AM'],
    [20, 600, 'lbl_UnitListHoldMsg1', '01/04/2026 06:00AM'],
  ])('shows the end of a hold at %i h with %i minutes left', (hour, minutes, label, time) => {
    const now = new Date(2026, 2, 31, hour);
    expect(holdEnd(minutes, 'dd/MM/yyyy', now)).toMatchObject({ label, time });
  });
});
