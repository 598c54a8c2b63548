import { Injectable } from '@angular/core';

/** Shows files of the device outside the app. */
@Injectable({ providedIn: 'root' })
export class DocumentOpener {
  /** On iOS in its document viewer, on Android in an app of the user's choice; fails when nothing can. */
  async open(path: string): Promise<void> {
    const { FileViewer } = await import('@capacitor/file-viewer');
    await FileViewer.openDocumentFromLocalPath({ path });
  }
}
