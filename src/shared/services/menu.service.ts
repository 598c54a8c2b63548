import { inject, Injectable, type Type } from '@angular/core';
import { Overlays } from '#core/platform/overlays';
import { TranslationService } from '#core/translation/translation.service';

/** Menus beside the tapped element. */
@Injectable({ providedIn: 'root' })
export class MenuService {
  private readonly overlays = inject(Overlays);
  private readonly translation = inject(TranslationService);

  /** Opens a menu and returns the chosen entry; nothing after a tap beside it. */
  async open<T>(
    menu: Type<unknown>,
    inputs: Record<string, unknown>,
    event: Event,
    cssClass = 'popup-class',
  ): Promise<T | undefined> {
    const popovers = await this.overlays.popovers();
    const popover = await popovers.create({
      component: menu,
      componentProps: inputs,
      cssClass,
      event,
      mode: 'ios',
      htmlAttributes: { role: 'dialog', 'aria-label': this.translation.translate('More') },
    });
    await popover.present();
    const { data } = await popover.onDidDismiss<{ item?: T }>();
    return data?.item;
  }

  /** Closes the open menu with the chosen entry. */
  async choose(item: unknown): Promise<void> {
    const popovers = await this.overlays.popovers();
    await popovers.dismiss({ item });
  }
}
