/** Makes the focused text field of a form report what was typed. It does so when it is left, and on iOS a tap on a button doesn't leave it. */
export function endEntry(form: HTMLElement): void {
  form.querySelector<HTMLElement>(':is(input, textarea):focus')?.blur();
}
