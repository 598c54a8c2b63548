import {
  inject,
  Injectable,
  Injector,
  type InputSignalWithTransform,
  type Type,
} from '@angular/core';
import { Router } from '@angular/router';
import type { ModalController } from '@ionic/angular/modal-controller';
import { OUTLIVES_PAGE } from '#core/platform/open-overlays';
import { Overlays } from '#core/platform/overlays';
import { MODAL_PAGES, type ModalPageInputs, type ModalPageName } from './modal-pages';

/** What a modal shows: a component, or a page by its name. */
export type ModalContent = Type<unknown> | ModalPageName;

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- inputs are invariant in what they read
type AnyInput<Written = any> = InputSignalWithTransform<any, Written>;

/** The values that a component's signal inputs take. */
export type InputsOf<C> = {
  [K in keyof C as C[K] extends AnyInput ? K : never]?: C[K] extends AnyInput<infer W> ? W : never;
};

/** The inputs of a modal's content. */
export type ModalInputs<C extends ModalContent> = C extends ModalPageName
  ? ModalPageInputs[C]
  : C extends Type<infer Component>
    ? InputsOf<Component>
    : never;

/** What a component closes its modal with, where its `closeModal` is public. */
export type ModalData<C> =
  C extends Type<{ closeModal: (data?: infer Data) => void }> ? Data : unknown;

/** How a modal was closed. Without `data` the user left it, or its page went. */
export interface ModalResult<D = unknown> {
  data?: D;
  role?: string;
}

export interface ModalOptions {
  styleClass?: string;
  /** A tap beside the modal closes it. */
  backdropDismiss?: boolean;
  /** It is the app's, not a page's: it stays open when the page changes. */
  outlivesPage?: boolean;
}

/** Opens modals. A second tap while one is opening does nothing. */
@Injectable({ providedIn: 'root' })
export class Modals {
  private readonly overlays = inject(Overlays);
  private readonly injector = inject(Injector);
  private readonly router = inject(Router);
  private readonly opening = new Set<ModalContent>();
  /** Known from the first modal on. */
  private controller?: ModalController;

  /** Shows a modal and resolves when it is on screen. */
  async open<C extends ModalContent, D = ModalData<C>>(
    content: C,
    inputs?: ModalInputs<C>,
    onClose?: (result: ModalResult<D>) => void,
    options: ModalOptions = {},
  ): Promise<void> {
    const modal = await this.present<D>(content, inputs, options);
    if (onClose) void modal?.closed.then(onClose);
  }

  /** Shows a modal and resolves when it has closed, with its result. */
  async ask<C extends ModalContent>(
    content: C,
    inputs?: ModalInputs<C>,
    options: ModalOptions = {},
  ): Promise<ModalResult<ModalData<C>>> {
    const modal = await this.present<ModalData<C>>(content, inputs, options);
    return modal?.closed ?? {};
  }

  /** Fetches a page's code ahead of its modal. A failure shows when it is opened. */
  async prefetch(name: ModalPageName): Promise<void> {
    await Promise.allSettled([this.injector.get(MODAL_PAGES, null)?.[name]()]);
  }

  /** The modal on top; none when none is open. */
  async top(): Promise<HTMLIonModalElement | undefined> {
    return this.controller?.getTop();
  }

  /** Closes the modal on top and tells its opener the result. */
  async close(result?: unknown, role?: string): Promise<void> {
    await this.controller?.dismiss(result, role);
  }

  /** Nothing when the same content is opening already, or the page went while the content's code was fetched. */
  private async present<D>(
    content: ModalContent,
    inputs: object | undefined,
    { styleClass = 'select-modal-css', backdropDismiss = false, outlivesPage }: ModalOptions,
  ): Promise<{ closed: Promise<ModalResult<D>> } | undefined> {
    if (this.opening.has(content)) return undefined;
    this.opening.add(content);
    try {
      const page = this.router.url;
      const [component, controller] = await Promise.all([
        typeof content === 'string' ? this.injector.get(MODAL_PAGES)[content]() : content,
        this.overlays.modals(),
      ]);
      if (page !== this.router.url && !outlivesPage) return undefined;
      this.controller = controller;
      const modal = await controller.create({
        component,
        componentProps: inputs,
        cssClass: styleClass,
        backdropDismiss,
        htmlAttributes: outlivesPage ? { [OUTLIVES_PAGE]: '' } : undefined,
      });
      const closed = modal.onDidDismiss<D>();
      await modal.present();
      return { closed };
    } finally {
      this.opening.delete(content);
    }
  }
}
