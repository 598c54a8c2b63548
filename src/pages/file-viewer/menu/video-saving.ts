import { inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FileService } from '#core/files/file.service';
import { randomFiveDigits } from '#core/functions/ids';
import { TranslationService } from '#core/translation/translation.service';

/** Which video an iPhone or iPad is saving, and how far it is. The download goes on when the viewer closes. */
@Injectable({ providedIn: 'root' })
export class VideoSaving {
  private readonly translation = inject(TranslationService);
  private readonly running = signal<{ id: number; url: string; percent?: string } | null>(null);

  constructor() {
    inject(FileService)
      .onDownloadProgress()
      .pipe(takeUntilDestroyed())
      .subscribe(({ id, text }) => {
        const running = this.running();
        if (running?.id === id) this.running.set(text ? { ...running, percent: text } : null);
      });
  }

  /** Notes the video whose download begins, and returns the id for it. */
  begin(url: string): number {
    const id = randomFiveDigits();
    this.running.set({ id, url });
    return id;
  }

  /** The progress line of a video; nothing unless it is being saved. */
  progressOf(url: string): string | undefined {
    const running = this.running();
    if (running?.url !== url || !running.percent) return undefined;
    const line = this.translation.translate('mesg_FileDownloadTextIOS');
    return line.replace('{percent}', running.percent);
  }
}
