import { Injectable } from '@angular/core';
import { succeeds } from '#core/functions/promises';

const loadPlugin = () => import('@capacitor-community/media');

/** The device's own collection of pictures and videos. */
@Injectable({ providedIn: 'root' })
export class PhotoAlbum {
  /** Asks the user, unless that is settled; false when refused. The plug-in asks when the albums are read. */
  requestAccess(): Promise<boolean> {
    return succeeds(loadPlugin().then(({ Media }) => Media.getAlbums()));
  }

  /** Copies a picture on the device into an album, which is made if need be. */
  async saveImage(path: string, album: string): Promise<void> {
    const { Media } = await loadPlugin();
    await Media.savePhoto({ path, albumIdentifier: await ensureAlbum(album) });
  }

  /** Copies a video on the device into an album, which is made if need be. */
  async saveVideo(path: string, album: string): Promise<void> {
    const { Media } = await loadPlugin();
    await Media.saveVideo({ path, albumIdentifier: await ensureAlbum(album) });
  }
}

/** Returns the album's identifier. iOS would make a second album of the same name, so look first. */
async function ensureAlbum(name: string): Promise<string | undefined> {
  const { Media } = await loadPlugin();
  const find = async () => (await Media.getAlbums()).albums.find((album) => album.name === name);
  const album = (await find()) ?? (await Media.createAlbum({ name }).then(find));
  return album?.identifier;
}
