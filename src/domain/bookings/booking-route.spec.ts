import type { BookingDetailObject } from './booking-details';
import { bookingRoute } from './booking-route';

const unit = { Code: '0', UnitDetail: { Id: 'U1', PropertyId: 'P1' } };
const booked = { ...unit, BookingDetails: { Id: 'B1' } };
const refused = { ...booked, Code: '203', Message: 'Not released' };

describe('bookingRoute', () => {
  it.each<[string, BookingDetailObject | undefined, string, object]>([
    ['a free unit', { ...unit, BookingDetails: { Id: '' } }, '', { routing: ['booking-detail'] }],
    ['a booked unit', booked, '', { routing: ['booking-detail-view', 'B1'], propertyId: 'P1' }],
    ['a booking', booked, 'B1', { routing: ['booking-detail', 'B1'] }],
    ['a lost booking', unit, 'B1', { routing: [], errorMessage: 'Booking not found' }],
    ['a refusal with details', refused, '', { routing: [], responsObj: refused }],
    ['no reply', undefined, '', { errorMessage: 'Booking and Unit information not found' }],
  ])('judges %s', (_, reply, bookingId, result) => {
    expect(bookingRoute(reply, bookingId)).toMatchObject(result);
  });
});
