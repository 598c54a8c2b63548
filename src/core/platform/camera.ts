/* eslint-disable @typescript-eslint/no-deprecated -- a later Capacitor drops `getPhoto`: change to `takePhoto` and `chooseFromGallery` with a phone at hand */
import { Injectable } from '@angular/core';

export type PictureSource = 'camera' | 'photos';

/** The user doesn't let the app use the camera or the photos. */
export class PictureRefusedError extends Error {}

/** Pictures from the camera and the photo library of a device; a browser has its file chooser. */
@Injectable({ providedIn: 'root' })
export class Camera {
  /** One picture, or null when the user gives none; fails with `PictureRefusedError` when that isn't allowed. */
  async takePicture(source: PictureSource): Promise<File | null> {
    const { Camera: plugin, CameraResultType, CameraSource } = await import('@capacitor/camera');
    try {
      const { path = '', webPath = '' } = await plugin.getPhoto({
        quality: 50,
        resultType: CameraResultType.Uri,
        source: source === 'camera' ? CameraSource.Camera : CameraSource.Photos,
      });
      const content = await (await fetch(webPath)).blob();
      return new File([content], nameOf(path), { type: content.type || 'image/jpeg' });
    } catch {
      const state = (await plugin.checkPermissions())[source];
      if (state === 'denied' || state === 'prompt-with-rationale') throw new PictureRefusedError();
      return null;
    }
  }
}

function nameOf(path: string): string {
  const name = path.slice(path.lastIndexOf('/') + 1);
  return name.includes('.') ? name : `${name}.jpeg`;
}
