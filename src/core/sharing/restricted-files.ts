import { inject, Injectable } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import type { ViewerFile } from '#core/models/viewer-file';
import { TranslationService } from '#core/translation/translation.service';

/** The fields of a file that the check reads. */
export type SharedFile = Pick<ViewerFile, 'Title' | 'RestrictShare'>;

const STYLE = 'warning-class';

/** Removes files that may not leave the app from what is shared. */
@Injectable({ providedIn: 'root' })
export class RestrictedFiles {
  private readonly notifications = inject(NotificationService);
  private readonly translation = inject(TranslationService);

  /** Shares what may be shared, after the user has seen what may not. */
  async filter<T extends SharedFile>(
    files: readonly T[],
    share: (files: T[]) => unknown,
  ): Promise<void> {
    const free = files.filter((file) => !file.RestrictShare);
    const restricted = files.filter((file) => file.RestrictShare);
    if (!restricted.length) share(free);
    else if (free.length) await this.warn(restricted, () => share(free));
    else await this.refuse(restricted);
  }

  /** Tells that one file may not be shared. */
  tell(file: SharedFile): Promise<void> {
    return this.warn([file]);
  }

  private warn(files: readonly SharedFile[], onOk?: () => unknown): Promise<void> {
    const content = { ...this.question(), Footer: numbered(files) };
    return this.notifications.showWarning(content, STYLE, onOk);
  }

  private refuse(files: readonly SharedFile[]): Promise<void> {
    const Collection = [{ Name: numbered(files), Value: '' }];
    return this.notifications.showDeleteError({ ...this.question(), Collection }, STYLE);
  }

  private question() {
    return {
      Title: this.translation.translate('lbl_Warning'),
      Body: this.translation.translate('txt_RestrictFileBody'),
    };
  }
}

function numbered(files: readonly SharedFile[]): string {
  return files.map(({ Title }, position) => `${position + 1}. ${Title}`).join('\n');
}
