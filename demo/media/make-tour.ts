/**
 * Makes tour.webm: a short film of a house, two of its rooms and the town, 640 x 360.
 * It is kept, so run this only to change it: `CHROMIUM=<browser> npx tsx demo/media/make-tour.ts`
 */
import { writeFileSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { mediaFor } from './index';

const SCENES = ['facade/harbour-2.svg', 'interior/3-living.svg', 'interior/3-kitchen.svg'];
const SECONDS = 2.5;

async function asDataAddress(path: string): Promise<string> {
  const media = await mediaFor(`/media/${path}`, new URLSearchParams());
  if (!media) throw new Error(`No picture at ${path}`);
  return `data:${media.type};base64,${media.body.toString('base64')}`;
}

/** Runs in the browser: moves slowly over each picture, fades to the next, and gives the film as Base64. */
async function film({ pictures, seconds }: { pictures: string[]; seconds: number }) {
  const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 360 });
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('This browser has no canvas.');
  const scenes = await Promise.all(
    pictures.map(async (src) => {
      const image = Object.assign(new Image(), { src });
      await image.decode();
      return image;
    }),
  );
  const show = (at: number) => {
    const position = at * scenes.length;
    scenes.forEach((image, i) => {
      const since = position - i;
      if (since < -0.25 || since > 1.25) return;
      const width = 640 * (1.08 + since * 0.08);
      pen.globalAlpha = i ? Math.min(1, (since + 0.25) * 4) : 1;
      pen.drawImage(image, (640 - width) * 0.6, (360 - width / 1.5) * 0.7, width, width / 1.5);
    });
  };
  const parts: Blob[] = [];
  const recorder = new MediaRecorder(canvas.captureStream(25), {
    mimeType: 'video/webm;codecs=vp9',
    videoBitsPerSecond: 600_000,
  });
  recorder.ondataavailable = ({ data }) => parts.push(data);
  const stopped = new Promise((done) => (recorder.onstop = done));
  show(0);
  recorder.start();
  const begin = performance.now();
  for (let at = 0; at < 1; at = (performance.now() - begin) / 1000 / seconds) {
    show(at);
    await new Promise((next) => setTimeout(next, 40));
  }
  recorder.stop();
  await stopped;
  const bytes = new Uint8Array(await new Blob(parts).arrayBuffer());
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}

async function main() {
  const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] });
  const page = await browser.newPage();
  await page.evaluate('globalThis.__name = (it) => it'); // tsx names functions with this
  const pictures = await Promise.all(SCENES.map(asDataAddress));
  const video = await page.evaluate(film, { pictures, seconds: SECONDS });
  writeFileSync(new URL('tour.webm', import.meta.url), Buffer.from(video, 'base64'));
  await browser.close();
}

void main();
