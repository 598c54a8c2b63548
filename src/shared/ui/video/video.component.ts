import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { setUpModal, modalCloser } from '#shared/util/modal-content';

/** Plays one video over the whole screen, as a modal. */
@Component({
  selector: 'app-video',
  imports: [TranslatePipe],
  template: `
    <button
      type="button"
      class="nv-tap owicon-arrow-back nv-back-button"
      [attr.aria-label]="'lbl_Back' | translate"
      (click)="dismiss()"
    ></button>
    <video autoplay controls playsinline [src]="url()"></video>
  `,
  styleUrl: './video.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VideoComponent {
  readonly url = input.required<string>();

  private readonly closeModal = modalCloser();

  constructor() {
    setUpModal(() => this.dismiss());
  }

  dismiss(): void {
    this.closeModal();
  }
}
