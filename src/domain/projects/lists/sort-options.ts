import { SortDirection, SortValueType } from '#core/constants/list-codes';
import { byRule, byTexts, type Comparator, type SortRule } from '#core/functions/comparators';
import type { SortOption } from '#core/models/filter';
import type { ProjectRecord } from '../records/project-record';

/** The orders of project lists, the usual one first; names are translation keys. */
export const projectSortOptions: readonly SortOption[] = [
  { Name: 'lbl_SortByProject', Field: 1, Order: SortDirection.DESCENDING, IsDefault: true },
  { Name: 'lbl_SortByLocation', Field: 2, Order: SortDirection.ASCENDING, IsDefault: false },
  { Name: 'lbl_SortByProjectName', Field: 3, Order: SortDirection.ASCENDING, IsDefault: false },
];

const rules: Readonly<Record<string, SortRule>> = {
  1: rule('LaunchDateNewDT', SortValueType.DATE, SortDirection.DESCENDING),
  2: rule('Location', SortValueType.STRING, SortDirection.ASCENDING),
  3: rule('Name', SortValueType.STRING, SortDirection.ASCENDING),
};

/** What an option sorts by; nothing for one that project lists don't have. */
export function sortRuleOf(option: Pick<SortOption, 'Field'>): SortRule | Record<string, never> {
  return rules[option.Field] ?? {};
}

/** Compares projects as an option asks. Projects in the same position are sorted by name. */
export function projectOrder(option: Pick<SortOption, 'Field'>): Comparator<ProjectRecord> {
  const rule = rules[option.Field];
  if (!rule) return () => 0;
  return rule.fieldName === 'Location' ? byTexts('Location', 'Name') : byRule(rule);
}

function rule(
  fieldName: keyof ProjectRecord,
  fieldType: SortValueType,
  sortOrder: SortDirection,
): SortRule {
  return { fieldName, fieldType, sortOrder };
}
