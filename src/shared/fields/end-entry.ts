/**
 * Makes the focused text field of a form emit what was typed. It does so on blur, which on iOS a tap on a button
 * doesn't cause.
 */
export function endEntry(form: HTMLElement): void {
  form.querySelector<HTMLElement>(':is(input, textarea):focus')?.blur();
}
