/** The page element of an Ionic control that a template handed over by its reference. */
export function elementOf(control: object): HTMLElement {
  // Ionic keeps it to itself, and its references are all that templates have.
  return control instanceof HTMLElement ? control : (control as { el: HTMLElement }).el;
}
