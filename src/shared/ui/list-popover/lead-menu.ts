import { LeadAction } from '#core/constants/lead-codes';
import type { Rights } from '#core/state/rights';

/** An action of a menu, by the key of its text. */
export interface MenuAction {
  label: string;
  action: string;
}

/** The menus of leads and tasks; the spelling is that of their callers. */
export type LeadMenuKind =
  'leadSelect' | 'leadDetailSelect' | 'miltiSelect' | 'moveMultiSelect' | 'taskSelect';

/** The conditions for the actions that a menu offers. */
export interface MenuRights {
  user: Rights;
  /** Contacts can be saved to the phone. */
  isNativeApp: boolean;
  /** The task can't be deleted. */
  removeDel: boolean;
}

/** The actions of a menu that the user may carry out, in their order. */
export function menuActions(kind: LeadMenuKind, rights: MenuRights): MenuAction[] {
  return menus[kind](rights)
    .filter(([allowed]) => allowed)
    .map(([, label, action]) => ({ label, action }));
}

/** Whether it is allowed, the key of its text, its own key. */
type Row = [allowed: boolean, label: string, action: string];

const menus: Record<LeadMenuKind, (rights: MenuRights) => Row[]> = {
  leadSelect: (rights) => [saveContact(rights), ...leadRows(rights)],
  leadDetailSelect: (rights) => [
    saveContact(rights),
    [rights.user.mayEditLeads(), 'lbl_EditLeadProfile', LeadAction.EDIT_LEAD],
    ...leadRows(rights),
  ],
  miltiSelect: () => [[true, 'txt_SelectMultiple', 'selectMultiple']],
  moveMultiSelect: ({ user }) => [
    [user.mayAssignLeads(), 'lbl_Reassign', LeadAction.REASSIGN_MULTIPLE],
    [user.mayEditLeads(), 'txt_MoveLeadPipeline', LeadAction.MOVE_MULTIPLE],
    [user.mayEditLeads(), 'lbl_UpdateStatus', LeadAction.UPDATE_STATUS_MULTIPLE],
    [user.mayDeleteLeads(), 'lbl_Delete', LeadAction.DELETE_MULTIPLE],
  ],
  taskSelect: ({ user, removeDel }) => [
    [user.mayEditLeads(), 'txt_Edit', 'edit'],
    [user.mayEditLeads() && !removeDel, 'lbl_Delete', 'delete'],
  ],
};

function saveContact({ isNativeApp }: MenuRights): Row {
  return [isNativeApp, 'lbl_SaveContact', LeadAction.ADD_CONTACT];
}

function leadRows({ user }: MenuRights): Row[] {
  return [
    [user.mayAssignLeads(), 'lbl_Reassign', LeadAction.REASSIGN_LEAD],
    [user.mayEditLeads(), 'txt_MoveLeadPipeline', LeadAction.MOVE_LEAD],
    [user.mayEditLeads(), 'lbl_UpdateStatus', LeadAction.UPDATE_STATUS_LEAD],
    [user.mayCreateLeads(), 'lbl_Duplicate', LeadAction.DUPLICATE_LEAD],
    [user.mayDeleteLeads(), 'lbl_Delete', LeadAction.DELETE_LEAD],
  ];
}
