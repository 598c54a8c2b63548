import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import { RippleEffectDirective } from '#shared/directives/ripple-effect.directive';

/** A view of a screen, as a tab. */
export interface TabButton {
  key: Id;
  /** The label, translated. */
  value: string;
  /** Icon class, for tabs that have one. */
  icon?: string;
  /** Precedes the label and is cut when it is too long. */
  prefix?: string;
  selected?: boolean;
}

/** Switches a screen between a few views. */
@Component({
  selector: 'app-nv-tab-buttons',
  imports: [RippleEffectDirective],
  templateUrl: './tab-buttons.component.html',
  styleUrl: './tab-buttons.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvTabButtonsComponent {
  readonly data = input<readonly TabButton[]>([]);
  /** Icons above small labels, in a row that scrolls. */
  readonly withIcon = input(false, { transform: booleanAttribute });
  readonly noShadow = input(false, { transform: booleanAttribute });
  readonly tabChanged = output<TabButton>();

  private readonly current = linkedSignal(() => this.data().find((tab) => tab.selected)?.key);

  onClick(tab: TabButton): void {
    if (this.data().length < 2 || this.isCurrent(tab)) return;
    this.current.set(tab.key);
    this.tabChanged.emit({ ...tab, selected: true });
  }

  protected isCurrent(tab: TabButton): boolean {
    return sameId(tab.key, this.current());
  }
}
