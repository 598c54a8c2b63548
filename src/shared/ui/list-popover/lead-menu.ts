import { LeadAction } from '#core/constants/lead-codes';
import type { OrgSettings } from '#core/models/org-settings';

/** An action of a menu, by the key of its text. */
export interface MenuAction {
  label: string;
  action: string;
}

/** Which menu of leads and tasks is meant; the spelling is that of its callers. */
export type LeadMenuKind =
  'leadSelect' | 'leadDetailSelect' | 'miltiSelect' | 'moveMultiSelect' | 'taskSelect';

/** What decides which actions a menu offers. */
export interface MenuRights {
  settings: OrgSettings;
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
type Row = [allowed: boolean | undefined, label: string, action: string];

const menus: Record<LeadMenuKind, (rights: MenuRights) => Row[]> = {
  leadSelect: (rights) => [saveContact(rights), ...leadRows(rights)],
  leadDetailSelect: (rights) => [
    saveContact(rights),
    [rights.settings.AllowEditProspect, 'lbl_EditLeadProfile', LeadAction.EDIT_LEAD],
    ...leadRows(rights),
  ],
  miltiSelect: () => [[true, 'txt_SelectMultiple', 'selectMultiple']],
  moveMultiSelect: ({ settings }) => [
    [settings.AllowAssignProspect, 'lbl_Reassign', LeadAction.REASSIGN_MULTIPLE],
    [settings.AllowEditProspect, 'txt_MoveLeadPipeline', LeadAction.MOVE_MULTIPLE],
    [settings.AllowEditProspect, 'lbl_UpdateStatus', LeadAction.UPDATE_STATUS_MULTIPLE],
    [settings.AllowDeleteProspect, 'lbl_Delete', LeadAction.DELETE_MULTIPLE],
  ],
  taskSelect: ({ settings, removeDel }) => [
    [settings.AllowEditProspect, 'txt_Edit', 'edit'],
    [settings.AllowEditProspect && !removeDel, 'lbl_Delete', 'delete'],
  ],
};

function saveContact({ isNativeApp }: MenuRights): Row {
  return [isNativeApp, 'lbl_SaveContact', LeadAction.ADD_CONTACT];
}

function leadRows({ settings }: MenuRights): Row[] {
  return [
    [settings.AllowAssignProspect, 'lbl_Reassign', LeadAction.REASSIGN_LEAD],
    [settings.AllowEditProspect, 'txt_MoveLeadPipeline', LeadAction.MOVE_LEAD],
    [settings.AllowEditProspect, 'lbl_UpdateStatus', LeadAction.UPDATE_STATUS_LEAD],
    [settings.AllowCreateProspect, 'lbl_Duplicate', LeadAction.DUPLICATE_LEAD],
    [settings.AllowDeleteProspect, 'lbl_Delete', LeadAction.DELETE_LEAD],
  ];
}
