import { Injectable } from '@angular/core';
import { registerPlugin } from '@capacitor/core';

/** A download that Android carries out. */
export interface DownloadRequest {
  url: string;
  title: string;
  description: string;
  mediaType: string;
  /** A public folder of the device. */
  folder: 'Pictures' | 'Download';
  /** Where in that folder. */
  path: string;
  /** Stay out of the system's list and notices. */
  hidden: boolean;
}

interface DownloadManagerPlugin {
  /** Resolves when the file is there. */
  download(request: DownloadRequest): Promise<{ path: string }>;
}

const plugin = registerPlugin<DownloadManagerPlugin>('DownloadManager');

/** Android's own download manager: it goes on when the app is closed. */
@Injectable({ providedIn: 'root' })
export class DownloadManager {
  /** Where the finished file lies. */
  async download(request: DownloadRequest): Promise<string> {
    return (await plugin.download(request)).path;
  }
}
