import { inject, Injectable, type Type } from '@angular/core';
import { PopoverController } from '@ionic/angular/popover-controller';
import { TranslationService } from '../../core/translation/translation.service';

/** Menus beside the tapped element. */
@Injectable({ providedIn: 'root' })
export class MenuService {
  private readonly popovers = inject(PopoverController);
  private readonly translation = inject(TranslationService);

  /** Opens a menu and gives the entry that was chosen; nothing after a tap beside it. */
  async open<T>(
    menu: Type<unknown>,
    inputs: Record<string, unknown>,
    event: Event,
    cssClass = 'popup-class',
  ): Promise<T | undefined> {
    const popover = await this.popovers.create({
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
  choose(item: unknown): void {
    void this.popovers.dismiss({ item });
  }
}
