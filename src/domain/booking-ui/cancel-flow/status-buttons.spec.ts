import type { BookingAction } from '#core/constants/booking-codes';
import { statusButtons } from './status-buttons';

const button = (Type: BookingAction, IsPrimary: number) => ({ Type, IsPrimary, Label: Type });

describe('statusButtons', () => {
  it('takes the first of each kind, and never makes a cancellation the primary button', () => {
    const { primary, secondary, cancel } = statusButtons([
      button('REQCANCEL', 1),
      button('CANCEL', 0),
      button('APPROVESOLD', 1),
      button('SOLD', 1),
      button('REJECTSOLD', 0),
    ]);
    expect([primary?.Type, secondary?.Type, cancel?.Type]).toEqual([
      'APPROVESOLD',
      'REJECTSOLD',
      'REQCANCEL',
    ]);
  });
});
