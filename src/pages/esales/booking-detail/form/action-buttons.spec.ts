import type { BookingAction } from '#core/constants/booking-codes';
import { actionButtons, depositNotice } from './action-buttons';

const button = (Type: BookingAction, IsPrimary: boolean | number = 0) => ({
  Type,
  Label: Type,
  IsPrimary,
});

describe('the action buttons', () => {
  it('are the first of each kind; only a primary "SOLD" takes the organisation\'s own label', () => {
    const offered = [
      button('UPDATE', false),
      button('SOLD', true),
      button('RESERVE', 1),
      button('REQSOLD'),
    ];
    expect(actionButtons(offered, 'Booked')).toMatchObject({
      primary: { Type: 'SOLD', Label: 'Booked' },
      secondary: { Label: 'UPDATE' },
    });
    expect(actionButtons([button('RESERVE', 1)], 'Booked')).toEqual({
      primary: button('RESERVE', 1),
    });
  });

  const statuses = [
    { Id: '441850001', Name: 'Sold' },
    { Id: 441850010, Name: 'Signed' },
  ];
  it.each<[number, number, BookingAction[], string | undefined]>([
    [2, 3, ['RESERVE', 'REQSOLD'], 'For Sold'],
    [2, 3, ['REQSOLD'], undefined],
    [2, 2, ['RESERVE', 'REQSOLD'], undefined],
    [441850000, 0, ['RESERVE', 'SOLD'], undefined],
    [441850001, 0, ['UPDATE', 'SOLD'], 'As Sold'],
    [441850001, 0, ['UPDATE', 'REQSOLD'], undefined],
    [441850001, 4, ['UPDATE', 'REQSPASIGN'], 'For Signed'],
    [441850010, 0, ['UPDATE', 'SPASIGN'], 'As Signed'],
    [441850010, 5, ['UPDATE', 'REQSPASTAMP'], ''],
  ])('mention a deposit that is needed from %i.%i with %j', (Status, SubStatus, types, title) => {
    const offered = types.map((type) => button(type));
    const translate = (key: string) => key.replace('mesg_DepositMandatory', '');
    expect(depositNotice({ Status, SubStatus }, offered, statuses, translate)).toBe(title);
  });
});
