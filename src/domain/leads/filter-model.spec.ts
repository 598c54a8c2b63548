import { UserRole } from '#core/constants/user-codes';
import { type FilterFields, FilterModel } from './filter-model';

const agent = (Id: number) => ({ Id, FullName: `A${Id}` });
const team = new FilterModel().with({ salesReps: [agent(1), agent(2), agent(3)] });

it.each<[string, Partial<FilterFields>, UserRole | undefined]>([
  ['no agent of a team', {}, UserRole.MANAGER],
  ['one agent of a team', { selectedFilter: { Agent: [1] } }, UserRole.SALES_REP],
  ['two agents', { selectedFilter: { Agent: [1, 2] } }, UserRole.MANAGER],
  ['a list of one', { salesReps: [agent(1)] }, UserRole.SALES_REP],
  ['an empty list', { salesReps: [] }, undefined],
  ['no list', { salesReps: undefined }, undefined],
])('finds the role for %s', (_, changes, role) =>
  expect(team.with(changes).getShownRole()).toBe(role),
);
