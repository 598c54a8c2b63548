import type { Locator } from '@playwright/test';
import { expect, test } from './fixture';
import { button } from './screen';
import { BEN } from './session';
import { Finger } from './touch';

test.use({ user: BEN });

/** Which of these colours a canvas contains. */
const coloursOn = (canvas: Locator, colours: string[]) =>
  canvas.evaluate((element: HTMLCanvasElement, wanted) => {
    const { data } = element.getContext('2d')!.getImageData(0, 0, element.width, element.height);
    const pixels = new Set(new Uint32Array(data.buffer));
    const pixelOf = (colour: string) =>
      parseInt(`ff${colour.match(/\w\w/g)!.reverse().join('')}`, 16);
    return wanted.filter((colour) => pixels.has(pixelOf(colour)));
  }, colours);

test(
  'a doughnut has the given colours, a tooltip, and its figures in words',
  { tag: '@desktop' },
  async ({ page }) => {
    await page.goto('/showcase/widgets');
    const ring = page.getByRole('img', { name: 'Available: 20 (50%), Reserved: 8 (20%)' });
    const segments = ['#0a7d4c', '#5b5ba8', '#d9dcdf'];
    const tooltipTitle = '#0066ff';
    await expect.poll(() => coloursOn(ring, [...segments, tooltipTitle])).toEqual(segments);

    const { width, height } = (await ring.boundingBox())!;
    await expect(async () => {
      await ring.hover({ position: { x: width / 2 + 90, y: height / 2 } });
      expect(await coloursOn(ring, [tooltipTitle])).toEqual([tooltipTitle]);
    }).toPass();
  },
);

test(
  'the inventory’s tooltip follows a finger along the bar, inside its ends',
  { tag: '@phone' },
  async ({ page }) => {
    await page.goto('/home');
    const bar = page.getByRole('img', { name: /^Available 43%, On hold/ });
    await expect(button(page, /^Current leads/)).toBeVisible();
    await bar.evaluate((element) => element.scrollIntoView({ block: 'center' }));
    const { x, y, width } = (await bar.boundingBox())!;
    const tooltip = page.getByRole('tooltip');

    const finger = await Finger.down(page, { x: x + 60, y: y + 5 });
    await finger.moveTo({ x: x + 4, y: y + 5 });
    await expect(tooltip).toContainText('Available');
    await expect.poll(async () => (await tooltip.boundingBox())?.x).toBeCloseTo(x, 0);

    await finger.moveTo({ x: x + width - 4, y: y + 5 });
    await expect(tooltip).toContainText('Not released');
    const end = async () => {
      const box = await tooltip.boundingBox();
      return box && box.x + box.width;
    };
    await expect.poll(end).toBeCloseTo(x + width, 0);

    await finger.up();
    await expect(tooltip).toBeHidden();
    await expect(page).toHaveURL(/home/);
  },
);

test(
  'a task’s contact button logs the message without opening the lead',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.goto('/home');
    await page.locator('app-nv-overdue-task .contact .owicon-whatsapp').first().tap();
    await expect(button(page, 'Select template')).toBeVisible();
    await expect
      .poll(async () =>
        (await control.log('AddTask')).map(({ body }) => [body['Type'], body['ActivityId']]),
      )
      .toEqual([[12, undefined]]);
    await expect(page).toHaveURL(/home/);
  },
);
