import { inject, Injectable } from '@angular/core';
import { ErrorLog } from '#core/feedback/error-log';
import { LoadingService } from '#core/feedback/loading.service';
import { ToastService } from '#core/feedback/toast.service';
import { readablePicture } from '#core/files/browser-files';
import { drawnPicture } from '#core/files/drawn-picture';
import { FileService } from '#core/files/file.service';
import { formatDateAs } from '#core/functions/dates';
import { Device } from '#core/platform/device';
import { paintFigures } from './painter';
import { loadImage, type PlanPicture } from './plan-picture';
import type { Figure } from './scene';

/** Saves or shares a site plan as a PNG: the whole picture at its natural size, with the items on it. */
@Injectable({ providedIn: 'root' })
export class PlanExport {
  private readonly device = inject(Device);
  private readonly files = inject(FileService);
  private readonly loading = inject(LoadingService);
  private readonly log = inject(ErrorLog);
  private readonly toasts = inject(ToastService);

  /**
   * Resolves when the file has been saved or shared, or that has failed. Without a picture it contains only the items.
   */
  async run(
    scene: readonly Figure[],
    picture: PlanPicture | undefined,
    { share }: { share: boolean },
  ): Promise<void> {
    const fileName = `SitePlanExport_${formatDateAs(new Date(), 'y-M-d-H-m-s')}.png`;
    try {
      const content = await this.loading.during(this.compose(scene, picture, fileName));
      await this.files.downloadAndOpenFile(content, fileName, share);
    } catch (error) {
      this.log.write(`The site plan could not be exported. ${String(error)}`);
      await this.toasts.presentErrorOrGenericMessage();
    }
  }

  private async compose(
    scene: readonly Figure[],
    picture: PlanPicture | undefined,
    fileName: string,
  ): Promise<Blob> {
    const image = picture && (await this.readable(picture, fileName));
    const size = {
      width: picture?.width ?? Math.max(0, ...scene.map(({ box }) => box.right)),
      height: picture?.height ?? Math.max(0, ...scene.map(({ box }) => box.bottom)),
    };
    return drawnPicture(size, (context) => {
      if (image) context.drawImage(image, 0, 0, size.width, size.height);
      paintFigures(context, scene, 1);
    });
  }

  /**
   * The picture, or a copy where the browser doesn't allow it to be read. The web view of iOS never allows that for a
   * picture from elsewhere, so the device fetches the copy.
   */
  private async readable(
    { image, ground }: PlanPicture,
    fileName: string,
  ): Promise<HTMLImageElement | undefined> {
    if (!this.device.isIOS) return ground ? image : readablePicture(image.src);
    const copy = await this.files.getFileDataUrl(image.src, fileName);
    return copy ? loadImage(copy) : undefined;
  }
}
