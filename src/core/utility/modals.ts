import { inject, Injectable, Injector, type Type } from '@angular/core';
import type { ModalController } from '@ionic/angular/modal-controller';
import { Overlays } from '../platform/overlays';
import { MODAL_PAGES, type ModalPageName } from './modal-pages';

/** How a modal window was closed. */
export interface ModalResult<D = unknown> {
  data?: D;
  role?: string;
}

/** Opens modal windows, which only their own buttons close. */
@Injectable({ providedIn: 'root' })
export class Modals {
  private readonly overlays = inject(Overlays);
  private readonly injector = inject(Injector);
  /** Known from the first window on. */
  private controller?: ModalController;

  /** Shows a widget, or a page by its name; done when it is on screen. */
  async open<D>(
    widget: Type<unknown> | ModalPageName,
    inputs?: Record<string, unknown>,
    onClose?: (result: ModalResult<D>) => void,
    styleClass = 'select-modal-css',
  ): Promise<void> {
    const [component, controller] = await Promise.all([
      typeof widget === 'string' ? this.load(widget) : widget,
      this.overlays.modals(),
    ]);
    this.controller = controller;
    const modal = await controller.create({
      component,
      componentProps: inputs,
      cssClass: styleClass,
      backdropDismiss: false,
    });
    if (onClose) void modal.onDidDismiss<D>().then(onClose);
    await modal.present();
  }

  /** The window on top; none when none is open. */
  async top(): Promise<HTMLIonModalElement | undefined> {
    return this.controller?.getTop();
  }

  /** Closes the window on top and tells its opener the result. */
  async close(result?: unknown, role?: string): Promise<void> {
    await this.controller?.dismiss(result, role);
  }

  private load(page: ModalPageName): Promise<Type<unknown>> {
    return this.injector.get(MODAL_PAGES)[page]();
  }
}
