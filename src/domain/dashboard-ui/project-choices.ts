import { computed, inject, type Signal } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { SelectionItem } from '#core/models/selection-item';
import { FilterService } from '#domain/leads/filter.service';
import { load } from '#shared/page/load';

/**
 * The user's projects as a pick list, with the one on show checked. If it isn't among them it is added as the first
 * entry, so that a picker always names the project of the figures. The list is empty until the projects are read, and
 * when they can't be. Call it in an injection context.
 */
export function projectChoices(
  shown: () => { Id: Id; Name?: string } | undefined,
): Signal<SelectionItem[]> {
  const filters = inject(FilterService);
  const projects = load(() => filters.allProjects());
  void projects.run();

  return computed(() => {
    const listed = projects.value();
    if (!listed) return [];
    const project = shown();
    const isMissing = project && !listed.some(({ Id }) => sameId(Id, project.Id));
    return (isMissing ? [project, ...listed] : listed).map(({ Id, Name }) => ({
      value: Id,
      text: Name ?? '',
      checked: sameId(Id, project?.Id),
    }));
  });
}
