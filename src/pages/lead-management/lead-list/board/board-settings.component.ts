import {
  ChangeDetectionStrategy,
  Component,
  input,
  ViewEncapsulation,
  type WritableSignal,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import type { HotSpots } from './hot-spots';

/** The modal that tunes the board's bands and its paging. The values last as long as the page. */
@Component({
  selector: 'app-board-settings',
  imports: [IonButton, IonInput, IonTitle, IonToggle],
  templateUrl: './board-settings.component.html',
  styleUrl: './board-settings.component.scss',
  encapsulation: ViewEncapsulation.None, // it shapes the modal around it
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BoardSettingsComponent {
  readonly hotSpots = input.required<HotSpots>();

  readonly closeModal = modalCloser();

  constructor() {
    setUpModal(() => this.closeModal());
  }

  /** Anything but a number above 0 leaves the setting as it is. */
  protected enter(setting: WritableSignal<number>, text: string | null | undefined): void {
    if (Number(text) > 0) setting.set(Number(text));
  }

  protected applyChanges(): void {
    this.hotSpots().applyChanges();
    this.closeModal();
  }
}
