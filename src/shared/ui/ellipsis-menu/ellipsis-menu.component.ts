import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import type { MenuOption } from '#core/models/menu-option';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { MenuService } from '#shared/services/menu.service';
import { NvPopoverComponent } from '../option-popover/option-popover.component';

/** Value of the entry that contains the options without an icon. */
const MORE = -1;

/** A screen's or card's own options behind three dots; on wide screens as buttons, where they have icons. */
@Component({
  selector: 'app-nv-ellipsis-menu',
  imports: [TranslatePipe],
  template: `
    @for (option of buttons(); track option.value) {
      <button
        type="button"
        class="nv-tap owicon-{{ option.icon }}"
        [attr.aria-label]="option.text || ('More' | translate)"
        [title]="option.text"
        [disabled]="option.disable"
        (click)="onEllipsisMenuClicked(option, $event)"
      ></button>
    }
  `,
  styles: `
    :host {
      display: inline-flex;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvEllipsisMenuComponent {
  readonly data = input<readonly MenuOption[]>([]);
  /** On wide screens, options with icons are buttons of their own. */
  readonly iconMenu = input(false, { transform: booleanAttribute });
  readonly changed = output<MenuOption>();

  private readonly menus = inject(MenuService);
  private readonly viewport = inject(Viewport);

  private readonly shown = computed(() =>
    this.iconMenu() && this.viewport.isDesktop() ? this.data().filter(({ icon }) => icon) : [],
  );
  private readonly hiddenOptions = computed(() =>
    this.data().filter((option) => !this.shown().includes(option)),
  );
  protected readonly buttons = computed(() => {
    const more: MenuOption = { value: MORE, text: '', icon: 'more-v' };
    return this.hiddenOptions().length ? [...this.shown(), more] : this.shown();
  });

  /** Opens the menu at the tapped element. */
  async openDropdown(event: Event, options = this.data()): Promise<void> {
    event.stopPropagation();
    const chosen = await this.menus.open<MenuOption>(NvPopoverComponent, { data: options }, event);
    if (chosen) this.changed.emit(chosen);
  }

  onEllipsisMenuClicked(option: MenuOption, event: Event): void {
    if (option.value === MORE) void this.openDropdown(event, this.hiddenOptions());
    else this.changed.emit(option);
  }
}
