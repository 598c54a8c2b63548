import type { Translate } from '#core/models/translate';
import type { TabButton } from '#shared/ui/tab-buttons/tab-buttons.component';

/** Keys of the tabs above project lists. */
export const ProjectTab = {
  MARKETPLACE: 1,
  OWN_PROJECTS: 2,
} as const;

/** The tabs between marketplace and own projects; the latter are labelled with the organisation's name. */
export function listTabs(translate: Translate, organisation?: string): TabButton[] {
  return [
    { key: ProjectTab.MARKETPLACE, value: translate('lbl_MarketPlace') },
    { key: ProjectTab.OWN_PROJECTS, value: translate('lbl_Projects'), prefix: organisation },
  ];
}
