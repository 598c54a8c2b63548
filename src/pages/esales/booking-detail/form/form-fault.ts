/** A rule that the form fails. The first one is shown in an alert, and the form scrolls to its element. */
export interface FormFault {
  /** Translated. */
  message: string;
  /** The alert's header, where it isn't the usual one. */
  title?: string;
  elementId: string;
}
