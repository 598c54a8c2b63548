import {
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { NvExpandDirective } from '#shared/directives/expand.directive';

/** A term with its description, or a free text. */
export interface DefinitionListItem {
  dt?: string;
  dd?: string;
  text?: string;
}

/** The content of a folding card. Texts must be translated already. */
export interface DefinitionListData {
  title: string;
  /** The initial state of the card. A new record resets it. */
  expand?: { expanded: boolean };
  list: readonly DefinitionListItem[];
  /** Gives each entry a button. */
  buttonLabel?: string;
  /** Icon class of that button. */
  buttonCls?: string;
}

/** A card that folds up to its heading. */
@Component({
  selector: 'app-nv-definition-list',
  imports: [NvExpandDirective],
  templateUrl: './definition-list.component.html',
  styleUrl: './definition-list.component.scss',
  host: { class: 'nv-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvDefinitionListComponent {
  readonly data = input.required<DefinitionListData>();
  /** The card has opened (true) or folded. */
  readonly expandToggleClicked = output<boolean>();
  readonly itemButtonClicked = output<DefinitionListItem>();

  private readonly start = computed(() => this.data().expand);

  protected readonly expanded = linkedSignal(() => !!this.start()?.expanded);

  protected toggle(expanded: boolean): void {
    this.expanded.set(expanded);
    this.expandToggleClicked.emit(expanded);
  }

  protected onItemButtonClick(item: DefinitionListItem, event: Event): void {
    event.stopPropagation(); // the card would fold
    this.itemButtonClicked.emit(item);
  }
}
