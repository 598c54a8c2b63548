/** The page element of a kit control that a template handed over by its reference. */
export function elementOf(control: object): HTMLElement {
  // The kit keeps it to itself, and its references are all that templates have.
  return control instanceof HTMLElement ? control : (control as { el: HTMLElement }).el;
}
