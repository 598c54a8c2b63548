import { signedIn } from '../contract/endpoint';
import { id } from '../contract/kinds';
import { GIVEN_LEAD } from '../records/lead-cases';
import { refuse } from './account-rules';
import { leadsOf } from './lead-fields';

const GONE = 'This lead has gone to a colleague.';

/** Taking or declining an offer. Either way the agent is given the next lead directly. */
const answerOffer = (accepted: boolean, Message: string) =>
  signedIn({ BuyerId: id }, ({ BuyerId }, call) => {
    const { person } = call.session;
    if (!call.world.offers.answer(BuyerId, person, accepted)) return refuse(GONE);
    leadsOf(call).handOver(GIVEN_LEAD, person);
    if (accepted) leadsOf(call).handOver(BuyerId, person);
    return { Message };
  });

/** New leads that the organisation offers to its agents in turn. */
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
          RecentAssignedBuyers: [{ Id: GIVEN_LEAD, Name: 'Noah Brandt', PropertyName: 'Quay Two' }],
          CustomMessage: { Title: 'New lead', Body: 'Noah Brandt was assigned to you' },
        }),
    };
  }),
  AcceptOfferedBuyer: answerOffer(true, 'The lead is yours.'),
  DenyOfferedBuyer: answerOffer(false, 'The lead goes to the next colleague.'),
  GetQueueStatus: signedIn({}, (_, { session: { person } }) => ({
    ListQueueStatus: [
      { Property: 'Harbour One', QueueStatus: 'You are next', NumOfLead: '3 leads waiting' },
      { Property: 'Quay Two', QueueStatus: '4 colleagues before you', NumOfLead: '' },
    ].slice(0, person.queues),
  })),
};
