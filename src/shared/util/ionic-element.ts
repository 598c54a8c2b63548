/** The DOM element of an Ionic control, given its template reference. */
export function elementOf(control: object): HTMLElement {
  // Ionic doesn't expose it, and templates only have its references.
  return control instanceof HTMLElement ? control : (control as { el: HTMLElement }).el;
}
