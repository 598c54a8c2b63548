import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { ShareKind } from '#core/constants/share-codes';
import type { MenuOption } from '#core/models/menu-option';
import { MenuService } from '#shared/services/menu.service';

/** A menu of a screen's own options. Open it with `MenuService`, which returns the chosen one. */
@Component({
  selector: 'app-nv-popover',
  template: `
    @for (option of data(); track option.value) {
      <button
        type="button"
        class="nv-menu-row"
        [class.nv-menu-row--apart]="border() && option.value === download"
        [disabled]="option.disable"
        (click)="menus.choose(option)"
      >
        {{ option.text }}
      </button>
    }
  `,
  host: { class: 'nv-menu' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvPopoverComponent {
  readonly data = input.required<readonly MenuOption[]>();
  /** Sets the download apart from the ways to share, on wide screens. */
  readonly border = input(false);

  protected readonly menus = inject(MenuService);
  protected readonly download = ShareKind.Download;
}
