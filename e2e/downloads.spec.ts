import type { Page } from '@playwright/test';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { chooseFromMenu, HARBOUR_ONE, openGallery, viewer } from './media';
import { Phone } from './phone';
import { button } from './screen';
import { BEN } from './session';

test.use({ user: BEN });

const DOWNLOADED = 'File has been downloaded';
const PICTURE = 'file:///phone/Download/generalDocument/Bedroom.svg';

async function download(page: Page, name: string): Promise<void> {
  await openGallery(page);
  await page.locator('app-gallery').getByRole('button', { name, exact: true }).click();
  await expect(page.locator('app-gallery')).toBeHidden();
  await chooseFromMenu(page, 'Download');
}

/** Waits for the one download that the app hands to the system. */
async function started(phone: Phone): Promise<{ id: string; destination: string }> {
  const downloads = () => phone.askedFor('CapacitorDownloader', 'download');
  await expect.poll(downloads).toHaveLength(1);
  return downloads()[0] as { id: string; destination: string };
}

test.describe('on a phone', { tag: '@phone' }, () => {
  test('Android’s download manager brings a picture to a new album', async ({ page }) => {
    const albums: object[] = [];
    const phone = await Phone.around(page, 'android', {
      Media: {
        getAlbums: () => ({ albums }),
        createAlbum: (album) => albums.push({ ...album, identifier: 'new' }),
      },
    });
    await download(page, 'Bedroom');
    const { id, destination } = await started(phone);
    expect(`file:///phone/${destination}`).toBe(PICTURE);
    await phone.tell('CapacitorDownloader', 'downloadFailed', { id: 'another' });
    await phone.tell('CapacitorDownloader', 'downloadCompleted', { id });
    await expect(page.getByText(DOWNLOADED)).toBeVisible();
    expect(phone.askedFor('Media', 'savePhoto')).toEqual([
      { path: PICTURE, albumIdentifier: 'new' },
    ]);
  });

  test('without the download manager the app fetches the picture itself', async ({ page }) => {
    const phone = await Phone.around(page, 'android', { CapacitorDownloader: null });
    await download(page, 'Bedroom');
    await expect(page.getByText(DOWNLOADED)).toBeVisible();
    expect(phone.askedFor('FileTransfer', 'downloadFile')).toMatchObject([{ path: PICTURE }]);
    expect(phone.askedFor('Media', 'savePhoto')).toMatchObject([{ path: PICTURE }]);
  });

  test('an iPhone shows a video’s progress and moves it to the album', async ({ page }) => {
    const phone = await Phone.around(page, 'ios');
    await download(page, 'How it is built');
    const { id } = await started(phone);
    await phone.tell('CapacitorDownloader', 'downloadProgress', { id, progress: 0.404 });
    await expect(viewer(page).getByText('Downloading… 40%')).toBeVisible();
    await phone.tell('CapacitorDownloader', 'downloadCompleted', { id });
    const path = `file:///phone/${id}`;
    await expect.poll(() => phone.askedFor('Filesystem', 'deleteFile')).toEqual([{ path }]);
    expect(phone.askedFor('Media', 'saveVideo')).toEqual([{ path, albumIdentifier: 'album-1' }]);
    expect(path).toMatch(/\.webm$/);
  });
});

test(
  'a browser saves a picture whose store must be asked to allow that',
  { tag: '@desktop' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(/CORS policy/, /ERR_FAILED/);
    const store = createServer(({ headers }, response) => {
      if (headers.origin) response.setHeader('Access-Control-Allow-Origin', '*');
      response.setHeader('Cache-Control', 'max-age=3600');
      response.setHeader('Content-Type', 'image/svg+xml');
      response.end('<svg xmlns="http://www.w3.org/2000/svg" width="8" height="6"/>');
    });
    await new Promise<void>((started) => store.listen(0, 'localhost', started));
    const ImageUrl = `http://localhost:${(store.address() as AddressInfo).port}/plan.svg`;
    const saved = () => page.waitForEvent('download');

    await control.next('getfloorplans', {
      reply: { FloorPlans: [{ Id: 1, Name: 'A1', ImageUrl }] },
    });
    await page.goto(`/project/${HARBOUR_ONE}/floor-plan`);
    await page.locator('app-floor-plan app-nv-image-viewer button').click();
    await Promise.all([saved(), chooseFromMenu(page, 'Download')]);

    await control.next('GetSitePlanById', { reply: { ImageUrl } });
    await page.goto(`/project/${HARBOUR_ONE}/site-plan/${idOf('plan', 151)}`);
    await expect(page.locator('app-canvas-map img')).toHaveAttribute('src', ImageUrl);
    await Promise.all([saved(), button(page, 'Download').click()]);
    store.close();
  },
);

test(
  'an iPhone saves a smaller copy of what is too large for its canvas',
  { tag: '@phone' },
  async ({ page, control }) => {
    await page.addInitScript(() => {
      const { toBlob } = HTMLCanvasElement.prototype;
      HTMLCanvasElement.prototype.toBlob = function (done, type) {
        if (this.width * this.height > 4096 ** 2) done(null);
        else toBlob.call(this, done, type);
      };
    });
    const ImageUrl = `${control.address}/large.svg`;
    const body = '<svg xmlns="http://www.w3.org/2000/svg" width="5000" height="4000"/>';
    await page.route(ImageUrl, (route) => route.fulfill({ contentType: 'image/svg+xml', body }));
    const sizeOfSaved = async () => {
      const [saved] = await Promise.all([
        page.waitForEvent('download'),
        chooseFromMenu(page, 'Download'),
      ]);
      const png = await readFile(await saved.path());
      return [png.readUInt32BE(16), png.readUInt32BE(20)];
    };

    const FloorPlans = [{ Id: 1, Name: 'A1', ImageUrl }];
    await control.next('getfloorplans', { reply: { FloorPlans } });
    await page.goto(`/project/${HARBOUR_ONE}/floor-plan`);
    await page.locator('app-floor-plan app-nv-image-viewer button').click();
    expect(await sizeOfSaved()).toEqual([4472, 3577]);

    await control.next('GetSitePlanById', { reply: { ImageUrl } });
    await page.goto(`/project/${HARBOUR_ONE}/site-plan/${idOf('plan', 151)}`);
    await expect(page.locator('app-canvas-map img')).toHaveAttribute('src', ImageUrl);
    expect(await sizeOfSaved()).toEqual([4472, 3577]);
  },
);
