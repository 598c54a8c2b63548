import type { ProjectRecord } from '#domain/projects/records/project-record';

/** One of the facts that everybody asks for first. */
export interface BasicInfoRow {
  /** Translation key. */
  label: string;
  /** Empty when nobody has filled it in. */
  value: string;
  icon: string;
}

/** A project's type, location, completion, tenure and size. */
export function basicInfo(project: ProjectRecord): BasicInfoRow[] {
  const { PropertyType, AddressDisplayLine1, ReadyDateDisplay, Tenure, NumberOfUnits } = project;
  const rows = [
    ['lbl_Type', PropertyType, 'owicon-condo'],
    ['lbl_Location', AddressDisplayLine1, 'owicon-district'],
    ['lbl_TOP', ReadyDateDisplay, 'owicon-key'],
    ['lbl_Tenure', Tenure, 'owicon-tenure'],
    ['lbl_TotalUnits', NumberOfUnits, 'owicon-total-units'],
  ] as const;
  return rows.map(([label, value, icon]) => ({ label, value: String(value || ''), icon }));
}
