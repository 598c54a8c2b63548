import { type Call, signedIn } from '../contract/endpoint';
import { flag, id, optional } from '../contract/kinds';
import { dayAndTime, isoTime, shortDay } from '../records/calendar';
import type { Interest } from '../records/interests';
import { priceLine } from '../records/market';
import { refuse } from './account-rules';

/** Why an interest that was deleted can't be read or changed. */
export const GONE = 'This interest is not there any more.';
const ENDINGS = ['st', 'nd', 'rd'];

/** The interests of the organisation that asks. */
export const interestsOf = ({ world, session }: Call) => world.interestsOf(session.organisation);
const priorityText = (priority: number) => `${priority}${ENDINGS[priority - 1] ?? 'th'} priority`;

/** A unit's interests, grouped by the place that their buyers give it. */
function grouped(all: Interest[]) {
  const priorities = [...new Set(all.map(({ priority }) => priority))].sort((a, b) => a - b);
  return priorities.map((priority) => ({
    GroupOderText: priorityText(priority),
    GroupData: all
      .filter((interest) => interest.priority === priority)
      .map(({ id, lead, created, agent = lead.agent }) => ({
        UnitInterestId: id,
        BuyerName: lead.name,
        AgentName: agent?.name ?? '',
        CreateDateTimeFormatted: dayAndTime(created),
      })),
  }));
}

/** An interest as its lead lists it. */
const leadsEntry = ({ id, unit, priority, created }: Interest) => ({
  UnitInterestId: id,
  UnitId: unit.id,
  UnitName: unit.name,
  UnitType: unit.type.name,
  UnitArea: `${unit.type.area} sqm`,
  UnitPrice: priceLine(unit.project.market, unit.price),
  PriorityText: priorityText(priority),
  UnitInterestSubText: `Registered on ${shortDay(created)}`,
});

/** An interest with all units that its buyer wants; `ownMark` follows its own. */
function detail(interest: Interest, all: Interest[], ownMark: string) {
  const { lead, unit, created, cheque, agent = lead.agent } = interest;
  const { name: Name, mobile: Mobile, email: Email } = lead;
  return {
    ...interest.fields,
    Id: interest.id,
    PropertyId: unit.project.id,
    UnitId: unit.id,
    AgentId: agent?.agent,
    AgentName: agent?.name,
    HeaderText: `Interest of ${shortDay(created)}`,
    BuyerData: { ...lead.fields, Id: lead.id, Name, Mobile, Email },
    ListUnitName: all.map((other) => ({
      UnitId: other.unit.id,
      UnitName: other.unit.name + (other === interest ? ownMark : ''),
    })),
    ...(cheque && {
      DocumentId: cheque.file,
      DocumentUploadTime: isoTime(cheque.time),
      DocumentUploadedBy: cheque.by,
    }),
  };
}

/** Buyers' interests in units. */
export const interests = {
  GetUnitInterestList: signedIn({ UnitId: id }, ({ UnitId }, call) => {
    const unit = call.world.unit(UnitId, call.session);
    return { ListUnitInterest: unit ? grouped(interestsOf(call).ofUnit(unit)) : [] };
  }),
  GetUnitInterestByLead: signedIn(
    { BuyerId: id, PropertyId: id },
    ({ BuyerId, PropertyId }, call) => ({
      UnitInterestList: interestsOf(call)
        .ofLead(BuyerId)
        .filter(({ unit }) => unit.project.id === PropertyId)
        .map(leadsEntry),
    }),
  ),
  GetUnitInterestDetail: signedIn(
    { UnitInterestId: id, SkipThisUnitText: optional(flag) },
    ({ UnitInterestId, SkipThisUnitText }, call) => {
      const interest = interestsOf(call).find(UnitInterestId);
      if (!interest) return refuse(GONE);
      const all = interestsOf(call).inProject(interest.lead, interest.unit.project);
      return { UnitInterestDetail: detail(interest, all, SkipThisUnitText ? '' : ' (This unit)') };
    },
  ),
  DeleteUnitInterestItem: signedIn({ UnitInterestId: id }, ({ UnitInterestId }, call) => {
    const interest = interestsOf(call).find(UnitInterestId);
    if (!interest) return refuse(GONE);
    interestsOf(call).remove(interest);
    return { Message: 'The interest is deleted.' };
  }),
};
