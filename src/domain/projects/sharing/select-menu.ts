import { inject, Injectable } from '@angular/core';
import type { ShareKind } from '#core/constants/share-codes';
import type { MenuOption } from '#core/models/menu-option';
import { Device } from '#core/platform/device';
import { Sharing } from '#core/sharing/sharing';
import { TranslationService } from '#core/translation/translation.service';
import { MenuService } from '#shared/services/menu.service';
import { NvPopoverComponent } from '#shared/ui/option-popover/option-popover.component';
import type { SelectMode } from './select-mode';

/** The value of the entries that change the selection; no sharing option has it. */
const MARKING = 0;

/** What differs between the menus of two lists. */
export interface SelectMenuOptions {
  /** The text of the entry that marks everything, or nothing. */
  selectAll: string;
  /** Whether a way to share is disabled while nothing is marked. */
  needsMarks?: (kind: ShareKind) => boolean;
}

/** The menus of a list whose entries can be marked and shared. */
@Injectable({ providedIn: 'root' })
export class SelectMenu {
  private readonly menus = inject(MenuService);
  private readonly translation = inject(TranslationService);
  private readonly device = inject(Device);
  private readonly sharing = inject(Sharing);

  /** Opens the title bar's menu. It starts the mode and marks everything by itself; a way to share is returned. */
  async open<T>(
    event: Event,
    mode: SelectMode<T>,
    { selectAll, needsMarks }: SelectMenuOptions,
  ): Promise<ShareKind | undefined> {
    if (!mode.isOn()) {
      const text = this.translation.translate('txt_SelectMultiple');
      if ((await this.choose(event, [{ value: MARKING, text }])) === MARKING) mode.start();
      return undefined;
    }
    const ways = this.sharing.options(true).map((option) => ({
      ...option,
      disable: !mode.marked().length && needsMarks?.(option.value),
    }));
    const all: MenuOption<ShareKind> = { value: MARKING, text: selectAll };
    const chosen = await this.choose(event, this.device.isNativeApp ? ways : [all, ...ways]);
    if (chosen !== MARKING) return chosen;
    mode.toggleAll();
    return undefined;
  }

  /** Lets the user choose a way to share; nothing after a tap beside the menu. */
  askHowToShare(event: Event): Promise<ShareKind | undefined> {
    return this.choose(event, this.sharing.options(true));
  }

  private async choose(event: Event, data: MenuOption<ShareKind>[]) {
    const chosen = await this.menus.open<MenuOption<ShareKind>>(
      NvPopoverComponent,
      { data },
      event,
    );
    return chosen?.value;
  }
}
