/** Kinds of configured form fields. */
export const CustomFieldType = {
  Text: 1,
  TextArea: 2,
  Selection_Single: 3,
  Selection_Multiple: 4,
  Yes_No: 5,
  Date: 7,
  Email: 8,
  Phonefield: 9,
  Number: 10,
  FileUpload: 12,
  SelectOnlyField: 88,
} as const;
export type CustomFieldType = (typeof CustomFieldType)[keyof typeof CustomFieldType];

/** Kinds of fields that screens build themselves. */
export const TextFieldKind = {
  Input: 'input',
  Password: 'password',
  TextArea: 'text-area',
  Select: 'select',
  DisableSelect: 'disableSelect',
  SelectSalesRep: 'selectSalesRep',
} as const;
export type TextFieldKind = (typeof TextFieldKind)[keyof typeof TextFieldKind];

/** Modes of a form and its sections. */
export const FormMode = {
  Create: 'create',
  Edit: 'edit',
  View: 'view',
} as const;
export type FormMode = (typeof FormMode)[keyof typeof FormMode];

/** Entries of an item's menu. */
export const EditAction = {
  Edit: 1,
  Delete: 2,
} as const;
export type EditAction = (typeof EditAction)[keyof typeof EditAction];
