import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { LeadListNavState } from '#core/models/lead-list-nav-state';
import { chipLists, type ChipType, type FilterModel } from '#domain/leads/filter-model';

/** A model in which nothing is picked yet, with what another screen has asked for. Unknown stages and tags are left out. */
export function withPreFilter(fresh: FilterModel, state: LeadListNavState): FilterModel {
  const { stage, task, tag, leadqualification, property, agent, unassigned } = state;
  let model = withChips(fresh, 'Stage', stage);
  model = withChips(model, 'Task', task);
  model = withChips(model, 'Tag', tag);
  model = withChips(model, 'LeadQualification', leadqualification);
  model = model.withSelected({
    Task: task ?? [],
    LeadQualification: leadqualification ?? [],
    Property: property ?? [],
    Agent: agent ?? [],
  });
  return unassigned ? model.addUnassignedToAgent().addUnassignedToSelected() : model;
}

/** The chips get their marks too, or the filter modal would drop them when it is applied. */
function withChips(model: FilterModel, type: ChipType, ids?: readonly Id[]): FilterModel {
  return model[chipLists[type]]
    .filter((chip) => ids?.some((id) => sameId(id, chip.Id)))
    .reduce((chosen, chip) => chosen.toggleChip(type, chip), model);
}
