import type { Locator } from '@playwright/test';

/** The lines of text on a screen. */
export const linesOf = async (screen: Locator) =>
  (await screen.innerText()).split(/\s*\n\s*/).filter(Boolean);

/** The lines that others lack, or have less often. */
export function linesMissingIn(others: readonly string[], lines: readonly string[]): string[] {
  const left = [...others];
  return lines.filter((line) => {
    const index = left.indexOf(line);
    if (index >= 0) left.splice(index, 1);
    return index < 0;
  });
}
