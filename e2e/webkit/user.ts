import { expect } from '@playwright/test';
import type { WebKitPage } from './webkit-page';

/** Clicks a button, link or field by its name, as soon as it stands still and nothing covers it. */
export async function press(page: WebKitPage, name: string): Promise<void> {
  let [last, now]: (Point | undefined)[] = [];
  const standsStill = async () => {
    [last, now] = [now, await page.evaluate(findReachable, name)];
    return !!now && now.x === last?.x && now.y === last.y;
  };
  await expect.poll(standsStill, `"${name}" can be pressed`).toBe(true);
  await page.mouse.click(now!.x, now!.y);
}

/** Types into the field with this label. */
export async function fill(page: WebKitPage, label: string, text: string): Promise<void> {
  await press(page, label);
  await page.keyboard.type(text);
}

interface Point {
  x: number;
  y: number;
}

/** Runs in the page: the middle of the first element with this name that a click would reach. */
function findReachable(name: string): Point | undefined {
  const textOf = (element: HTMLElement) =>
    element.ariaLabel ??
    (element instanceof HTMLInputElement ? element.labels?.[0]?.innerText : element.innerText);
  const reachableMiddle = (element: HTMLElement) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    const middle = { x: Math.round(x + width / 2), y: Math.round(y + height / 2) };
    const top = document.elementFromPoint(middle.x, middle.y);
    return element.contains(top) ? middle : undefined;
  };
  const pressable = 'a, button, input, ion-button, ion-segment-button, [role=radio]';
  for (const element of document.querySelectorAll<HTMLElement>(pressable)) {
    // A card's text goes on after its title.
    if (textOf(element)?.trim().split('\n')[0] !== name) continue;
    const middle = reachableMiddle(element);
    if (middle) return middle;
    element.scrollIntoView({ block: 'center' });
    // A page's header slides as the page scrolls, and moves everything: only the next check shows its final position.
    if (reachableMiddle(element)) return undefined;
  }
  return undefined;
}
