import { inject, Injectable } from '@angular/core';
import { GenericErrorMessage } from '#core/constants/response-code';
import type { ServiceResponse } from '#core/models/service-response';
import { Overlays } from '#core/platform/overlays';
import { TranslationService } from '#core/translation/translation.service';
import { keepClearOfButtons } from './toast-place';

/** The style class that keeps a toast clear of a page's floating add button. */
export const ABOVE_FAB = 'toast-css--fab';

/** Short messages at the bottom edge, and at the top those that stay. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private readonly overlays = inject(Overlays);
  private readonly translation = inject(TranslationService);

  /** Shows a message for the given milliseconds; below 0 it stays until the user closes it. */
  async presentToast(message: string, styleClass?: string, duration = 3000): Promise<void> {
    await this.show(message, styleClass, duration);
  }

  /** Shows why a request was refused. */
  presentErrorOrGenericMessage(reply?: ServiceResponse | null): Promise<void> {
    return this.presentToast(reply?.Error?.Message || GenericErrorMessage);
  }

  /** Shows what the reply has to say, or else the other text. Several messages come one after another. */
  async showToastMessage(reply: ServiceResponse, fallback: string): Promise<void> {
    const texts = (reply.CustomMessages ?? []).flatMap(({ Body }) => Body || []);
    if (!texts.length) texts.push(reply.Message || fallback);
    let last: HTMLIonToastElement | undefined;
    for (const text of texts) {
      // Toasts share one place: a new one would cover the last.
      await last?.onDidDismiss();
      last = await this.show(text);
    }
  }

  private async show(
    message: string,
    cssClass?: string,
    duration = 3000,
  ): Promise<HTMLIonToastElement> {
    const toasts = await this.overlays.toasts();
    const toast = await toasts.create({
      message,
      cssClass,
      duration: Math.max(duration, 0),
      // One that stays would cover what a phone's page has at its end: the button that goes on.
      position: duration < 0 ? 'top' : 'bottom',
      buttons: [{ text: this.translation.translate('btn_Close'), role: 'cancel' }],
    });
    await toast.present();
    if (duration > 0) keepClearOfButtons(toast);
    return toast;
  }
}
