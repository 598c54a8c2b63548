import { expect, type Locator } from '@playwright/test';

/** The lines of text on a screen. */
export const linesOf = async (screen: Locator) =>
  (await screen.innerText()).split(/\s*\n\s*/).filter(Boolean);

/** The same once they stay, without their times: those of the demo organisation go on. */
export async function steadyLinesOf(screen: Locator): Promise<string[]> {
  let lines: string[] = [];
  // What lies just out of view may be drawn a little later.
  await expect(async () => {
    const before = lines;
    lines = await linesOf(screen);
    expect(lines).toEqual(before);
  }).toPass({ intervals: [250] });
  return lines.map((line) => line.replace(/\d+:\d\d/, ''));
}

/** The lines that others lack, or have less often. */
export function linesMissingIn(others: readonly string[], lines: readonly string[]): string[] {
  const left = [...others];
  return lines.filter((line) => {
    const index = left.indexOf(line);
    if (index >= 0) left.splice(index, 1);
    return index < 0;
  });
}
