import { inject, Injectable, Injector, type Type } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';
import { MODAL_PAGES, type ModalPageName } from './modal-pages';

/** How a modal window was closed. */
export interface ModalResult<D = unknown> {
  data?: D;
  role?: string;
}

/** Opens modal windows, which only their own buttons close. */
@Injectable({ providedIn: 'root' })
export class Modals {
  private readonly controller = inject(ModalController);
  private readonly injector = inject(Injector);

  /** Shows a widget, or a page by its name; done when it is on screen. */
  async open<D>(
    widget: Type<unknown> | ModalPageName,
    inputs?: Record<string, unknown>,
    onClose?: (result: ModalResult<D>) => void,
    styleClass = 'select-modal-css',
  ): Promise<void> {
    const modal = await this.controller.create({
      component: typeof widget === 'string' ? await this.load(widget) : widget,
      componentProps: inputs,
      cssClass: styleClass,
      backdropDismiss: false,
    });
    if (onClose) void modal.onDidDismiss<D>().then(onClose);
    await modal.present();
  }

  private load(page: ModalPageName): Promise<Type<unknown>> {
    return this.injector.get(MODAL_PAGES)[page]();
  }
}
