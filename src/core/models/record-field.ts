/** A configured value of a unit or booking. */
export interface RecordField {
  FieldName: string;
  Value?: unknown;
}
