import { type Call, signedIn } from '../contract/endpoint';
import { flag, id, optional, recordOf } from '../contract/kinds';
import { mapItems, sitePlansOf } from '../records/site-plans';
import type { Plan } from '../records/unit';
import { type UnitFilter, passes } from '../records/unit-filter';
import { unitRecord } from './unit-record';
import { unitFilterFields } from './units';

const NO_UNITS = { Code: '2', Message: 'No units to show.' };
const Filter = recordOf(unitFilterFields);
const onePlan = { Filter, PropertyId: id, SiteplanId: id, IsMarketplace: optional(flag) };

/** A building as a table: one row a floor, null where no unit is or none that passes the filter. */
const table = ({ floors, stacks, rows }: Plan, filter: UnitFilter) => ({
  FloorNames: floors.map((Key) => ({ Key })),
  StackNames: stacks.map((Key) => ({ Key })),
  Units: rows.map((row) =>
    row.map((unit) => (unit && passes(unit, filter) ? unitRecord(unit) : null)),
  ),
});

const plansOf = (project: string, { world, session }: Call): Plan[] => {
  const found = world.project(project, session);
  return found ? world.units.plans(found) : [];
};

function sitePlans(PropertyId: string, { world, session }: Call) {
  const project = world.project(PropertyId, session);
  return project ? sitePlansOf(project, world.units.of(project)) : [];
}

const sitePlan = (
  { PropertyId, SiteplanId }: { PropertyId: string; SiteplanId: string },
  call: Call,
) => sitePlans(PropertyId, call).find((plan) => plan.id === SiteplanId);

/** Site plans, and buildings as tables of their units. */
export const plans = {
  getSiteAndStackplanList: signedIn(
    { PropertyId: id, IsMarketplace: optional(flag) },
    ({ PropertyId }, call) => {
      const all = sitePlans(PropertyId, call);
      if (!all.length) return { Code: '2', Message: 'There are no plans of this project yet.' };
      const entries = (types: string[]) =>
        all
          .filter((plan) => types.includes(plan.type))
          .map((plan) => ({
            Id: plan.id,
            Name: plan.name,
            IsFeature: plan === all[0],
            ImageUrl: plan.picture,
          }));
      return {
        SitePlans: entries(['Siteplan']),
        SitePlanImages: entries(['Image', 'Landed-Image']),
        SitePlanOthers: entries(['Sketch']),
        StackPlans: plansOf(PropertyId, call).map(({ id: Id, building }) => ({
          Id,
          Name: building.name,
          Type: building.houses ? 2 : 1,
        })),
      };
    },
  ),
  /** One building when a plan is named, else all of them. */
  getunitstable: signedIn(
    { ...onePlan, SiteplanId: optional(id) },
    ({ PropertyId, SiteplanId, Filter }, call) => {
      const all = plansOf(PropertyId, call);
      if (!SiteplanId)
        return {
          UnitStackPlans: all.map((plan) => ({
            Id: plan.id,
            Name: plan.building.name,
            ...table(plan, Filter),
          })),
        };
      const plan = all.find((one) => one.id === SiteplanId);
      const reply = plan && table(plan, Filter);
      if (!reply?.Units.flat().some(Boolean)) return { ...NO_UNITS, Units: null };
      return { RefreshFrequency: 45, ...reply };
    },
  ),
  GetSitePlanById: signedIn(onePlan, (body, call) => {
    const plan = sitePlan(body, call);
    if (!plan) return { Code: '2', Message: 'This plan is not there any more.' };
    return {
      Id: plan.id,
      Type: plan.type,
      ImageUrl: plan.picture,
      ShowInterest: true,
      RefreshFrequency: 60,
      MapJson: mapItems(plan),
    };
  }),
  GetUnitsForSiteplan: signedIn(onePlan, (body, call) => {
    const units = sitePlan(body, call)?.units.filter((unit) => passes(unit, body.Filter));
    if (!units?.length) return NO_UNITS;
    return {
      Units: units.map((unit) => ({
        Id: unit.id,
        Inactive: unit.inactive,
        StatusId: unit.status,
        Name: unit.name,
        UnitType: unit.type.name,
        Fields: unitRecord(unit).Fields,
      })),
    };
  }),
  GetSitePlanUpdate: signedIn(onePlan, (body, call) => ({
    UnitUpdates: (sitePlan(body, call)?.units ?? []).map((unit) => ({
      Id: unit.id,
      InterestCount: unit.interests,
      UnitStatusId: unit.status,
    })),
  })),
};
