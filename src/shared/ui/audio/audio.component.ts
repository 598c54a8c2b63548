import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** The recording of a call. */
export interface AudioData {
  /** Unique on the page. */
  id?: string;
  url?: string;
  title?: string;
  /** How the call ended. */
  tag?: string;
  createdBy?: string;
  createdOn?: string;
}

/** Plays the recording of a call. */
@Component({
  selector: 'app-nv-audio',
  imports: [TranslatePipe],
  templateUrl: './audio.component.html',
  styleUrl: './audio.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvAudioComponent {
  readonly data = input.required<AudioData>();
  readonly showFooter = input(true);

  protected readonly hasError = signal(false);
  private readonly player = viewChild<ElementRef<HTMLAudioElement>>('player');

  onError(): void {
    this.hasError.set(true);
  }

  /** Tries to load the recording again. */
  reload(event: Event): void {
    event.stopPropagation();
    event.preventDefault();
    this.player()?.nativeElement.load();
    this.hasError.set(false);
  }
}
