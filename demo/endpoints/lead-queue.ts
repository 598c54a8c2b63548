import { signedIn } from '../contract/endpoint';
import { id } from '../contract/kinds';
import { idOf } from '../records/chance';
import { refuse } from './account-rules';

const GONE = 'This lead has gone to a colleague.';

/** New leads that the organisation hands out in turn. */
export const leadQueue = {
  OfferedLeads: signedIn({}, (_, { world, session: { person } }) => {
    const offers = world.offers.to(person);
    const [first] = offers;
    return {
      NoOfPropertyQueue: person.queues,
      ...(first && {
        OfferedBuyer: offers.map(({ lead, name, project }) => ({
          Id: lead,
          Name: name,
          PropertyName: project,
        })),
        TimeLeft: Math.max(1, Math.round(((first.until ?? 0) - Date.now()) / 60_000)),
      }),
      ...(!first &&
        world.offers.justGiven(person) && {
          RecentAssignedBuyers: [
            { Id: idOf('lead', 401), Name: 'Noah Brandt', PropertyName: 'Quay Two' },
          ],
          CustomMessage: { Title: 'New lead', Body: 'Noah Brandt was assigned to you' },
        }),
    };
  }),
  AcceptOfferedBuyer: signedIn({ BuyerId: id }, ({ BuyerId }, { world, session: { person } }) =>
    world.offers.answer(BuyerId, person, true) ? { Message: 'The lead is yours.' } : refuse(GONE),
  ),
  DenyOfferedBuyer: signedIn({ BuyerId: id }, ({ BuyerId }, { world, session: { person } }) =>
    world.offers.answer(BuyerId, person, false)
      ? { Message: 'The lead goes to the next colleague.' }
      : refuse(GONE),
  ),
  GetQueueStatus: signedIn({}, (_, { session: { person } }) => ({
    ListQueueStatus: [
      { Property: 'Harbour One', QueueStatus: 'You are next', NumOfLead: '3' },
      { Property: 'Quay Two', QueueStatus: '4 colleagues before you', NumOfLead: '' },
    ].slice(0, person.queues),
  })),
};
