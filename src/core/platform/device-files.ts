import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { succeeds } from '#core/functions/promises';
import { dataAddress } from './data-address';
import { Device } from './device';

/** A file that lies on the device. */
export interface SavedFile {
  name: string;
  /** Its address on the device. */
  path: string;
}

/** Where the app keeps files: those that stay, and those that the device may throw away. */
export type DeviceFolder = 'downloads' | 'temporary';

/** The app's own files on a device. */
@Injectable({ providedIn: 'root' })
export class DeviceFiles {
  private readonly device = inject(Device);

  /** Asks for the storage where the system wants that, as Android 12 and earlier do. */
  async requestAccess(): Promise<void> {
    const { Filesystem } = await import('@capacitor/filesystem');
    await Filesystem.requestPermissions();
  }

  /** The address on the device that a file has, or will have. */
  async addressOf(folder: DeviceFolder, path: string): Promise<string> {
    const { Filesystem } = await import('@capacitor/filesystem');
    return (await Filesystem.getUri(await this.place(folder, path))).uri;
  }

  /** Whether the downloads have a folder of that name. */
  async folderExists(name: string): Promise<boolean> {
    const { Filesystem } = await import('@capacitor/filesystem');
    const found = await Filesystem.stat(await this.place('downloads', name)).catch(() => undefined);
    return found?.type === 'directory';
  }

  /** Makes a folder among the downloads; false when that isn't possible. */
  async makeFolder(name: string): Promise<boolean> {
    const { Filesystem } = await import('@capacitor/filesystem');
    const place = await this.place('downloads', name);
    return succeeds(Filesystem.mkdir({ ...place, recursive: true }));
  }

  /** Fetches the address into a file; `path` may lead through folders. */
  async download(url: string, folder: DeviceFolder, path: string): Promise<SavedFile> {
    const { FileTransfer } = await import('@capacitor/file-transfer');
    const uri = await this.addressOf(folder, path);
    await FileTransfer.downloadFile({ url, path: uri });
    return { name: path.slice(path.lastIndexOf('/') + 1), path: uri };
  }

  /** Writes a temporary file in place of any of that name. */
  async write(name: string, content: Blob): Promise<SavedFile> {
    const { Filesystem } = await import('@capacitor/filesystem');
    const [, data = ''] = (await dataAddress(content)).split(',');
    const { uri } = await Filesystem.writeFile({ ...(await this.place('temporary', name)), data });
    return { name, path: uri };
  }

  /** The content of a file on the device. */
  async read(path: string): Promise<Blob> {
    return (await fetch(Capacitor.convertFileSrc(path))).blob();
  }

  /** Deletes the file at an address, if there is one. */
  async remove(path: string): Promise<void> {
    const { Filesystem } = await import('@capacitor/filesystem');
    await succeeds(Filesystem.deleteFile({ path }));
  }

  private async place(folder: DeviceFolder, path: string) {
    const { Directory } = await import('@capacitor/filesystem');
    const { isAndroid } = this.device;
    if (folder === 'temporary')
      return { directory: isAndroid ? Directory.Cache : Directory.Temporary, path };
    return isAndroid
      ? { directory: Directory.External, path: `Download/${path}` }
      : { directory: Directory.Documents, path };
  }
}
