import type { PlanListReply } from '#domain/units/plan-list';
import { type PlanSections, planSections } from './plan-sections';

const plain = { Id: 1, Name: 'Club house' };
const featured = { Id: 2, Name: 'Ground', IsFeature: true };

it.each<[PlanListReply | undefined, Partial<PlanSections>]>([
  [
    { Code: '0', SitePlans: [featured, plain], StackPlans: null },
    { featureSiteplan: featured, siteplans: [plain], stackplans: [] },
  ],
  [
    { Code: '0', SitePlans: [plain, featured], Message: 'No picture' },
    { featureSiteplan: undefined, siteplans: [plain, featured], message: 'No picture' },
  ],
  [
    { Code: '2', Message: 'No plans' },
    { isEmpty: true, message: 'No plans' },
  ],
  [
    { Code: '1', SitePlans: [plain], Message: 'Refused' },
    { isEmpty: false, siteplans: [], message: undefined },
  ],
  [undefined, { isEmpty: false, siteplans: [] }],
])('lists the plans of %j', (reply, sections) => {
  expect(planSections(reply)).toMatchObject(sections);
});
