import { inject, Injectable } from '@angular/core';
import { DocumentKind } from '#core/constants/document-codes';
import { MediaKind } from '#core/constants/project-codes';
import { ShareKind } from '#core/constants/share-codes';
import { FileService } from '#core/files/file.service';
import { fillText } from '#core/functions/texts';
import type { ViewerFile } from '#core/models/viewer-file';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Device } from '#core/platform/device';
import { Sharing } from '#core/sharing/sharing';
import { TranslationService } from '#core/translation/translation.service';
import type { Calculation } from '../calculation';

/** Shows or shares the file of a unit's payment schedule. */
@Injectable({ providedIn: 'root' })
export class ScheduleSharing {
  private readonly device = inject(Device);
  private readonly files = inject(FileService);
  private readonly sharing = inject(Sharing);
  private readonly translation = inject(TranslationService);
  private readonly navigator = inject(PageNavigator);

  /** Opens the file in the viewer, or shares it in the chosen way. */
  async act(
    kind: ShareKind,
    Title: string,
    Url: string,
    { project, unit }: Calculation,
  ): Promise<void> {
    // An e-mail names an attachment by its file name and address. The viewer can also start one.
    const Id = `PaymentSchedule-${unit.UnitName}-${project.Name}.pdf|${Url}`;
    const file: ViewerFile = { Id, Title, Description: '', Url, type: MediaKind.PDF };
    const names = { unit: unit.UnitName, property: project.Name ?? '' };

    if (kind === ShareKind.View) {
      const options = { projectName: project.Name, projectId: project.Id, menuIcon: true };
      await this.navigator.open(fileViewerLink, { files: [file], options: options });
    } else if (kind === ShareKind.NativeSharing) {
      await this.openNativeSharing(file);
    } else if (kind === ShareKind.Email) {
      const body = this.text('mesg_PaymentScheduleEmailShareBody', names);
      const mail = { addAttachment: false, unitId: unit.UnitId, body, files: [file] };
      this.sharing.share(kind, String(project.Id), mail);
    } else {
      const message = this.text('mesg_PaymentScheduleWhats', { ...names, generatedUrl: Url });
      this.sharing.share(kind, message);
    }
  }

  private async openNativeSharing({ Title, Url }: ViewerFile): Promise<void> {
    const file = [Url, `${Title}.pdf`, MediaKind.PDF, DocumentKind.GeneralDocument] as const;
    if (this.device.isAndroid) await this.files.downloadMediaAndroid(...file, true);
    if (this.device.isIOS) await this.files.downloadMediaIOS(...file, 0, true);
  }

  private text(key: string, values: Record<string, string>): string {
    return fillText(this.translation.translate(key), values);
  }
}
