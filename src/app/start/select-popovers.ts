/**
 * Gives the popover of every `ion-select` the roles that screen readers need. Ionic leaves it without a role or a name,
 * and puts its radio group into a list without items.
 */
export function labelSelectPopovers(document: Document): void {
  document.addEventListener('ionPopoverDidPresent', ({ target }) => {
    const popover = target as HTMLElement;
    if (!popover.matches('.select-popover')) return;
    const select = document.querySelector<HTMLIonSelectElement>('ion-select.select-expanded');
    popover.role = 'dialog';
    popover.ariaLabel = select?.label || select?.placeholder || select?.ariaLabel || null;
    popover.querySelector('ion-list')?.setAttribute('role', 'none');
  });
}

/**
 * Focuses the chosen entry of a select's list, or else the first, when a key opened the list. Ionic tries that before the
 * list shows, which is too early: the arrow keys would do nothing until Tab.
 */
export function focusSelectEntries(document: Document): void {
  let byKey = false;
  for (const type of ['keydown', 'pointerdown'])
    document.addEventListener(type, () => (byKey = type === 'keydown'), { capture: true });
  document.addEventListener('ionPopoverDidPresent', ({ target }) => {
    const popover = target as HTMLElement;
    if (byKey) popover.querySelector<HTMLElement>('ion-select-popover [tabindex="0"]')?.focus();
  });
}

/** How many milliseconds after a tap the keyboard has closed and the page stands still again. */
const KEYBOARD_CLOSES = 250;

/**
 * Ionic opens the list of an `ion-select` where the select is at the tap. Straight from a text box that is too early: the
 * keyboard closes, and the page moves away from under the list. So the select gets such a tap once the page stands still.
 */
export function openSelectsAfterKeyboard(document: Document): void {
  let lastTyping = -Infinity;

  const noteTyping = ({ timeStamp }: TouchEvent) => {
    if (document.activeElement?.matches('input, textarea')) lastTyping = timeStamp;
  };
  const delayTap = (event: MouseEvent) => {
    const select = (event.target as Element).closest('ion-select');
    const button = select?.shadowRoot?.querySelector('button');
    if (!button || select?.interface !== 'popover') return;
    if (event.timeStamp - lastTyping >= KEYBOARD_CLOSES) return;
    event.stopPropagation();
    event.preventDefault(); // or the label would click the button at once
    button.focus(); // closes the keyboard on iOS too, where a tap leaves the focus in the text box
    const tap = setTimeout(() => {
      // Not when the user has tapped something else meanwhile.
      if (document.activeElement === select) button.click();
    }, KEYBOARD_CLOSES);
    window.addEventListener('popstate', () => clearTimeout(tap), { once: true }); // Back
  };
  document.addEventListener('touchend', noteTyping, { capture: true });
  document.addEventListener('click', delayTap, { capture: true });
}
