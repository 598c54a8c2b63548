import type { Page } from '@playwright/test';
import { expect, test } from './fixture';
import { chooseFromMenu, openGallery, viewer } from './media';
import { Phone } from './phone';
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
