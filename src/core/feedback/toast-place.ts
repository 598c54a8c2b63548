/** Milliseconds between two looks at what lies under a toast. */
const PACE = 100;

/** Lifts a toast above any button that it would cover, also one that appears while the toast is up. */
export function keepClearOfButtons(toast: HTMLIonToastElement): void {
  const watch = setInterval(() => {
    const covered = toast.shadowRoot?.querySelector('.toast-wrapper')?.getBoundingClientRect();
    const buttons = document.querySelectorAll('ion-button, .nv-button, .action-sheet-button');
    for (const button of covered ? buttons : []) {
      const box = button.getBoundingClientRect();
      if (overlap(box, covered!)) toast.style.bottom = `${innerHeight - box.top}px`;
    }
  }, PACE);
  void toast.onDidDismiss().then(() => clearInterval(watch));
}

function overlap(one: DOMRect, other: DOMRect): boolean {
  const isBeside = one.right <= other.left || other.right <= one.left;
  return one.height > 0 && !isBeside && one.top < other.bottom && other.top < one.bottom;
}
