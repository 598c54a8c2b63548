/** Milliseconds between two looks at what lies under a toast. */
const PACE = 100;

/** Lifts a toast above any button that it would cover, also one that appears while the toast is up. */
export function keepClearOfButtons(toast: HTMLIonToastElement): void {
  const place = toast.shadowRoot?.querySelector('.toast-wrapper')?.getBoundingClientRect();
  if (!place) return;
  let { bottom } = place;
  const watch = setInterval(() => {
    // Always measured from its first place: else the buttons of a list that scrolls would push it along.
    const free = freeBottom(place);
    if (free >= bottom) return;
    bottom = free;
    toast.style.bottom = `${innerHeight - bottom}px`;
  }, PACE);
  void toast.onDidDismiss().then(() => clearInterval(watch));
}

/** The bottom edge of the lowest place without buttons, from the given one upwards. */
function freeBottom({ left, right, bottom, height }: DOMRect): number {
  const buttons = document.querySelectorAll('ion-button, .nv-button, .action-sheet-button');
  return Array.from(buttons, (button) => button.getBoundingClientRect())
    .filter((box) => box.height > 0 && box.left < right && left < box.right)
    .sort((a, b) => b.top - a.top)
    .reduce((free, box) => (box.top < free && free - height < box.bottom ? box.top : free), bottom);
}
