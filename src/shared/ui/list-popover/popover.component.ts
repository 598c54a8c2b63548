import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Device } from '#core/platform/device';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { MenuService } from '#shared/services/menu.service';
import { menuActions, type LeadMenuKind } from './lead-menu';

/** The menu of a lead or task. Open it with `MenuService`, which returns the key of the chosen action. */
@Component({
  selector: 'app-popover',
  imports: [TranslatePipe],
  template: `
    @for (row of actions(); track row.action) {
      <button type="button" class="nv-menu-row" (click)="menus.choose(row.action)">
        {{ row.label | translate }}
      </button>
    }
  `,
  host: { class: 'nv-menu' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PopoverComponent {
  readonly type = input.required<LeadMenuKind>();
  /** Leaves out the deletion of a task. */
  readonly removeDel = input(false);

  protected readonly menus = inject(MenuService);
  private readonly user = inject(Rights);
  private readonly isNativeApp = inject(Device).isNativeApp;

  protected readonly actions = computed(() =>
    menuActions(this.type(), {
      user: this.user,
      isNativeApp: this.isNativeApp,
      removeDel: this.removeDel(),
    }),
  );
}
