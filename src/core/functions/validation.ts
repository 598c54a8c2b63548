/** An e-mail address. */
export const emailRegEx =
  /^(?:[^<>()[\]\\.,;:@"\s]+(?:\.[^<>()[\]\\.,;:@"\s]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-z0-9-]+\.)+[a-z]{2,})$/i;

/** A phone number in the format of records: "+65 91234567". */
export const phoneRegEx = /^\+\d{1,10}\s\d{4,16}$/;

/** Whether a text is an e-mail address. */
export function isEmail(text: string | null | undefined): boolean {
  return emailRegEx.test(text ?? '');
}

/** Whether a text is a phone number in the format of records. */
export function isPhone(text: string | null | undefined): boolean {
  return phoneRegEx.test(text ?? '');
}

/** Whether a text is a whole http or https address, so that opening it can run no script and start no app. */
export function isWebAddress(text: string | null | undefined): text is string {
  return /^https?:\/\//i.test(text ?? '');
}
