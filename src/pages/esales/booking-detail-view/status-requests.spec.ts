import type { BookingAction } from '#core/constants/booking-codes';
import { needsReason, statusChangeOf } from './status-requests';

const echo = (name: string) => (body: object) => Promise.resolve({ Code: '0', name, body });
const requests = {
  ApproveBooking: echo('step'),
  ApproveCancelRequest: echo('cancellation'),
  cancelRequestBooking: echo('end'),
};

describe('statusChangeOf', () => {
  it.each<[BookingAction, string, object]>([
    ['SOLD', 'step', { ActionCode: 'SOLD' }],
    ['REQSPASIGN', 'step', { ActionCode: 'REQSPASIGN', RejectReason: null }],
    ['APPROVESOLD', 'step', { ActionCode: 'APPROVESOLD', RejectReason: null }],
    ['REJECTSOLD2', 'step', { ActionCode: 'REJECTSOLD2', RejectReason: 'Why' }],
    ['REJECTSOLD', 'end', { RejectReason: 'Why' }],
    ['REJECTRESERVE', 'end', { RejectReason: 'Why' }],
    ['APPROVECANCEL', 'cancellation', { Status: 1, RejectReason: null }],
    ['REJECTCANCEL', 'cancellation', { Status: 441850001, RejectReason: 'Why' }],
  ])('sends %s as "%s"', async (action, name, body) => {
    const change = statusChangeOf(action, needsReason(action) ? 'Why' : null, requests);
    expect(await change.request('B1')).toEqual({
      Code: '0',
      name,
      body: { BookingId: 'B1', ...body },
    });
  });
});
