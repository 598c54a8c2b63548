/** A phone number in a form; its text form is "+65 91234567". */
export interface PhoneValue {
  /** Calling code without "+". */
  value: string;
  number: string;
  /** The text that a record has, which may have another format. It stays until the user enters a phone number. */
  stored?: string;
}

/** An entry of the organisation's calling codes. */
export interface CountryCode {
  /** Calling code without "+". */
  value: string;
  text: string;
}
