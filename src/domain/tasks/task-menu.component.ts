import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import type { LeadTask } from '#core/models/lead-task';
import type { TaskActionItem } from '#core/models/task-card-action';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { MenuService } from '#shared/services/menu.service';
import { PopoverComponent } from '#shared/ui/list-popover/popover.component';
import { isPipelineUpdate } from './task-kinds';

/** The button of a task's card that offers to edit and to delete it. Without the right to do so there is none. */
@Component({
  selector: 'app-task-menu',
  imports: [TranslatePipe],
  template: `
    @if (isOffered()) {
      <button
        type="button"
        class="nv-tap owicon-more-v"
        aria-haspopup="dialog"
        [attr.aria-label]="'More' | translate"
        (click)="openDropdown($event)"
      ></button>
    }
  `,
  styles: `
    button {
      min-width: var(--nv-tap);
      min-height: var(--nv-tap);
      font-size: 1.25rem;
      outline-offset: -2px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskMenuComponent {
  private readonly rights = inject(Rights);
  private readonly menus = inject(MenuService);

  readonly task = input.required<LeadTask>();
  readonly chosen = output<TaskActionItem>();

  protected readonly isOffered = computed(
    () => this.rights.mayEditLeads() && !isPipelineUpdate(this.task()),
  );

  protected async openDropdown(event: Event): Promise<void> {
    const inputs = { type: 'taskSelect' };
    const item = await this.menus.open<TaskActionItem>(PopoverComponent, inputs, event);
    if (item) this.chosen.emit(item);
  }
}
