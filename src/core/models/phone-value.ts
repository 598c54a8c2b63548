/** A phone number in a form; its text form is "+65 91234567". */
export interface PhoneValue {
  /** Calling code without "+". */
  value: string;
  number: string;
}

/** An entry of the organisation's calling codes. */
export interface CountryCode {
  /** Calling code without "+". */
  value: string;
  text: string;
}
