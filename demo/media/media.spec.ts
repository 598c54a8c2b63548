import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { describe, expect, it } from 'vitest';
import { mediaFor, pdf, schedulePath } from './index';
import { facade } from './pictures/facade';
import { floorPlan } from './pictures/floor-plan';
import { interior } from './pictures/interior';
import { sitePlan } from './pictures/site-plan';
import { skyline } from './pictures/skyline';

const ask = (address: string) => {
  const { pathname, searchParams } = new URL(address, 'http://demo.test');
  return mediaFor(pathname, searchParams);
};

/** The lines of text on each page, as a reader sees them. */
async function read(file: Buffer): Promise<string[][]> {
  const paper = await getDocument({ data: new Uint8Array(file), verbosity: 0 }).promise;
  const pages = Array.from({ length: paper.numPages }, async (_, i) => {
    const { items } = await (await paper.getPage(i + 1)).getTextContent();
    return items.flatMap((item) => ('str' in item && item.str.trim() ? [item.str] : []));
  });
  return Promise.all(pages);
}

describe('pictures', () => {
  it.each([
    ['facade', (seed: number) => facade(seed)],
    ['interior', (seed: number) => interior(seed)],
    ['skyline', (seed: number) => skyline(seed)],
    ['floor plan', (seed: number) => floorPlan(seed, 'B1', 2)],
    ['site plan', (seed: number) => sitePlan(seed)],
  ])('draws the same %s for the same number, and another one for the next', (_, draw) => {
    expect(draw(5)).toBe(draw(5));
    expect(draw(5)).not.toBe(draw(6));
    expect(draw(5)).not.toMatch(/NaN|undefined|Infinity/);
  });

  it('keeps markup in a title from becoming markup', async () => {
    const title = encodeURIComponent('<script>"A" & B</script>');
    for (const address of [
      `site-plan/1.svg?t=${title}`,
      `badge/1.svg?t=${title}`,
      `tour/${title.replace('%2F', '')}.html`,
    ]) {
      const text = (await ask(`/media/${address}`))?.body.toString();
      expect(text).toContain('&lt;script&gt;');
      expect(text).not.toContain('<script');
    }
  });
});

describe('addresses', () => {
  it.each([
    ['facade/harbour-1.svg?t=Harbour', 'image/jpeg'],
    ['interior/pool.svg', 'image/jpeg'],
    ['floor-plan/B1.svg', 'image/svg+xml'],
    ['file/d1.pdf', 'application/pdf'],
    ['tour.webm', 'video/webm'],
    ['recording.mp3', 'audio/mpeg'],
    ['map-stand-in.js', 'text/javascript; charset=utf-8'],
  ])('answers %s', async (address, type) => {
    const media = await ask(`/media/${address}`);
    expect(media).toMatchObject({ status: 200, type });
    expect(media?.body.length).toBeGreaterThan(500);
  });

  it('has a picture that fails, and nothing at unknown or malformed addresses', async () => {
    expect(await ask('/media/missing.svg')).toMatchObject({ status: 404 });
    for (const path of [
      '/media/',
      '/media/toString',
      '/media/facade/1.png',
      '/media/facade/%E0%A4.svg',
      '/media/facade/../index.ts',
    ])
      expect(await mediaFor(path, new URLSearchParams())).toBeUndefined();
  });
});

describe('papers', () => {
  it('prints every line, and continues on a new page', async () => {
    const rows = Array.from({ length: 40 }, (_, i) => `Row ${i + 1}`);
    const pages = await read(pdf('Terms (draft)', [['Café – 5 € \\ (net)', 'Nguyễn'], rows]));
    expect(pages).toHaveLength(3);
    expect(pages[0]).toEqual(['Terms (draft)', 'Café – 5 € \\ (net)', 'Nguyen']);
    expect(
      [...(pages[1] ?? []), ...(pages[2] ?? [])].filter((line) => line !== 'Terms (draft)'),
    ).toEqual(rows);
  });

  it('prints a payment schedule whose stages add up to the price', async () => {
    const address = schedulePath({
      title: 'Progressive',
      unit: 'Harbour One, #05-02',
      currency: 'S$',
      selectedPrice: 1200000,
      discount: 9999,
      purchasePrice: 1190001,
    });
    const [lines = []] = await read((await ask(address))?.body ?? Buffer.alloc(0));
    expect(lines).toEqual(
      expect.arrayContaining(['Harbour One, #05-02', 'S$1,200,000', 'S$9,999']),
    );
    const amounts = lines
      .filter((line) => line.startsWith('S$'))
      .map((line) => Number(line.replace(/\D/g, '')));
    const stages = amounts.slice(3, -1);
    expect(stages.reduce((sum, due) => sum + due, 0)).toBe(1190001);
  });
});
