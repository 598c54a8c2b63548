import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { SelectionItem } from '#core/models/selection-item';
import { NvExpandDirective } from '#shared/directives/expand.directive';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { ArrowKeysDirective } from '../arrow-keys/arrow-keys.directive';
import { PickChoicesComponent } from './pick-choices.component';
import { byGroup, isGroup } from './tick-tree';

/** One choice from entries in blocks, some of which can be folded. */
@Component({
  selector: 'app-pick-blocks',
  imports: [NvExpandDirective, PickChoicesComponent],
  templateUrl: './pick-blocks.component.html',
  styleUrl: './pick-blocks.component.scss',
  hostDirectives: [ArrowKeysDirective, NvScrollStyleDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickBlocksComponent {
  readonly entries = input.required<readonly SelectionItem[]>();
  readonly picked = output<SelectionItem>();

  protected readonly blocks = computed(() => {
    const entries = byGroup(this.entries());
    const chosen = this.entries().find((entry) => entry.checked);
    return this.entries()
      .filter(isGroup)
      .map((group) => ({
        name: group.text,
        entries: entries.of(group.value),
        folds: group.collapsible,
        // Only the block with the choice starts open.
        isOpen: chosen ? sameId(group.value, chosen.parentId) : group.expand,
      }));
  });
}
