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
