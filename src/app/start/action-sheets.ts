/**
 * Tells each action sheet where the button is that opened it. On a wide screen its list shows there: the bottom edge,
 * where a thumb finds it on a phone, is far from the mouse.
 */
export function openSheetsBesideClicks(document: Document): void {
  let clicked = { left: 0, bottom: 0 };

  const noteClick = (event: MouseEvent) => {
    const element = event.target as Element;
    // The second half of a double click on a button isn't a choice from the list that covers it by now.
    if (event.detail > 1 && element.closest('ion-action-sheet')) return event.stopPropagation();
    clicked = (element.closest('button, ion-button') ?? element).getBoundingClientRect();
  };
  document.addEventListener('click', noteClick, { capture: true });
  document.addEventListener('ionActionSheetWillPresent', ({ target }) => {
    const { style } = target as HTMLElement;
    style.setProperty('--clicked-left', `${clicked.left}px`);
    style.setProperty('--clicked-bottom', `${clicked.bottom}px`);
  });
}
