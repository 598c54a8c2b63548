import { EmptyGuid } from '#core/constants/lead-codes';
import { leadListLink } from '#core/navigation/links';
import { type DeepLink, deepLinkTarget } from './deep-link';

describe('deepLinkTarget', () => {
  const open = (link: DeepLink) => deepLinkTarget(link, ['new']);

  it.each<[string, DeepLink, object]>([
    ['idle leads', { messageType: '705' }, { tag: [EmptyGuid], stage: ['new'] }],
    ['leads without a task', { messageType: 706 }, { task: [1], stage: ['new'] }],
    ['unassigned leads', { messageType: 708 }, { unassigned: true }],
    [
      'unassigned leads of a project',
      { routeKey: 'UNASSIGNED_LEADS', notice: { PropertyId: 7 } },
      { property: [7], unassigned: true },
    ],
  ])('opens the lead list with %s, and filters an open one', (_, link, filter) => {
    expect(open({ routeKey: 'LEAD_LIST', ...link })).toEqual({
      link: leadListLink,
      state: filter,
      preFilter: filter,
    });
  });

  it('leaves an open lead list alone when the message names no filter', () => {
    expect(open({ routeKey: 'LEAD_LIST', messageType: 603 })).toEqual({
      link: leadListLink,
    });
  });

  it.each([
    ['LEAD_DETAIL', "{'LeadId':'42'}", 'lead-management/lead-detail/42'],
    ['BOOKING_DETAIL_VIEW', "{'BookingId':8}", 'booking-detail-view/8'],
    ['LEAD_DETAIL', "{'BookingId':'8'}", undefined],
    ['LEAD_DETAIL', '', undefined],
    ['LEAD_DETAIL', '{broken', undefined],
    ['ELSEWHERE', "{'LeadId':'42'}", undefined],
  ])('%s with %s opens %j', (routeKey, parameter, path) => {
    expect(open({ routeKey, parameter })?.link.path).toEqual(path);
  });

  it('opens the overdue tasks as of the day of the notice', () => {
    const notice = { CreateDateTime: '2027-03-12T09:00:00Z' };
    expect(open({ routeKey: 'OVERDUE_TASKS', notice })?.state).toMatchObject({
      data: { taskType: -1, date: new Date(notice.CreateDateTime), isManager: false },
    });
  });
});
