import type { Locator, Page } from '@playwright/test';

/** Translation keys that are shown instead of a text, also in labels and inside Ionic's controls. */
export function bareKeys(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const texts: string[] = [document.title];
    const read = (root: ParentNode) => {
      for (const element of root.querySelectorAll(':not(style, script)')) {
        for (const node of element.childNodes) if (node instanceof Text) texts.push(node.data);
        for (const name of ['aria-label', 'placeholder', 'title', 'alt'])
          texts.push(element.getAttribute(name) ?? '');
        if (element.shadowRoot) read(element.shadowRoot);
      }
    };
    read(document);
    const keys = texts.join(' ').match(/\b(QDR|btn|lbl|menu|mesg|msg|text|txt)_ ?\w+/gi) ?? [];
    return [...new Set(keys)].map((key) => `the key ${key} shows`);
  });
}

/** Words that a missing value leaves in a text. */
export async function brokenTexts(screen: Locator): Promise<string[]> {
  const found = (await screen.textContent())?.match(
    /.{0,20}(\b(undefined|null|NaN|Invalid Date)\b|\[object )/,
  );
  return found ? [`a text reads "${found[0]}"`] : [];
}

/** What a screen lacks of the minimum: something to read, and a way to leave it. */
export async function missingFrame(
  screen: Locator,
  { isEntrance }: { isEntrance?: boolean },
): Promise<string[]> {
  const shown = (found: Locator) => found.filter({ visible: true }).count();
  const exits = screen.getByRole('button', { name: /^(back|close|menu|cancel)/i });
  // Wide windows have the side bar and the breadcrumbs, but a modal covers them.
  const bars = screen
    .page()
    .locator('ion-app:not(:has(ion-modal.show-modal)) :is(#desktopMenu, app-nv-breadcrumb)');
  const hasText =
    !!(await screen.innerText()).trim() || (await shown(screen.locator('ion-searchbar')));
  const hasExit = isEntrance || (await shown(exits)) || (await shown(bars));
  return [...(hasText ? [] : ['is blank']), ...(hasExit ? [] : ['has no way back'])];
}
