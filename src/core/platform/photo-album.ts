import { Injectable } from '@angular/core';
import { registerPlugin } from '@capacitor/core';

interface PhotoAlbumPlugin {
  requestAccess(): Promise<{ granted: boolean }>;
  saveImage(options: { path: string; album: string }): Promise<void>;
  saveVideo(options: { path: string; album: string }): Promise<void>;
}

const plugin = registerPlugin<PhotoAlbumPlugin>('PhotoAlbum');

/** The device's own collection of pictures and videos. */
@Injectable({ providedIn: 'root' })
export class PhotoAlbum {
  /** Asks the user, unless that is settled; false when refused. */
  async requestAccess(): Promise<boolean> {
    try {
      return (await plugin.requestAccess()).granted;
    } catch {
      return false;
    }
  }

  /** Copies a picture on the device into an album. */
  saveImage(path: string, album: string): Promise<void> {
    return plugin.saveImage({ path, album });
  }

  /** Copies a video on the device into an album. */
  saveVideo(path: string, album: string): Promise<void> {
    return plugin.saveVideo({ path, album });
  }
}
