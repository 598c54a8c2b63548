import { inject, Injectable } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { Camera, PictureRefusedError, type PictureSource } from '#core/platform/camera';
import { Device } from '#core/platform/device';
import { TranslationService } from '#core/translation/translation.service';

/** Gets a document from the user: by the file chooser, and on a device also from the photos or the camera. */
@Injectable({ providedIn: 'root' })
export class FilePicker {
  private readonly device = inject(Device);
  private readonly camera = inject(Camera);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);

  /** The files that the chooser offers; on Android all. */
  get accept(): string | null {
    if (!this.device.isNativeApp) return 'image/*,application/pdf';
    return this.device.isIOS ? '.pdf' : null;
  }

  /**
   * Starts a pick. A picture is passed to `onPicture`; a file arrives with the chooser's `change` event, to be read
   * with `take`.
   */
  start(chooser: HTMLInputElement, onPicture: (file: File) => void): void {
    if (!this.device.isNativeApp) return chooser.click();
    const entry = (key: string, CallbackHandler: () => unknown) => ({
      Text: this.translation.translate(key),
      CallbackHandler,
    });
    const sources = [
      entry('txt_SelectFile', () => chooser.click()),
      entry('txt_LibrarySelector', () => this.takePicture('photos', onPicture)),
      entry('txt_CameraSelector', () => this.takePicture('camera', onPicture)),
    ];
    void this.alerts.showActionSheet(sources, this.translation.translate('lbl_ImageSelector'));
  }

  /** Takes the file out of the chooser; none, after an alert, when it can't be used. */
  take(chooser: HTMLInputElement): File | undefined {
    if (!chooser.files) return void this.alerts.showGenericError();
    const file = chooser.files[0];
    chooser.value = ''; // so that the same file can be chosen again
    if (!file) return undefined;
    if (this.device.isNativeApp) return withExtension(file);
    if (file.type.includes('image') || file.type === 'application/pdf') return file;
    return void this.alerts.showError(this.translation.translate('msg_uploadFileTypeNotSupport'));
  }

  private async takePicture(source: PictureSource, onPicture: (file: File) => void): Promise<void> {
    try {
      const picture = await this.camera.takePicture(source);
      if (picture) onPicture(picture);
    } catch (error) {
      if (error instanceof PictureRefusedError)
        await this.alerts.showError(this.translation.translate('mesg_permissionStorage'));
    }
  }
}

/** A device names some pictures without an extension, and the service reads the type from the name. */
function withExtension(file: File): File {
  if (file.name.includes('.')) return file;
  const extension = file.type === 'application/pdf' ? 'pdf' : 'jpeg';
  return new File([file], `${file.name}.${extension}`, { type: file.type });
}
