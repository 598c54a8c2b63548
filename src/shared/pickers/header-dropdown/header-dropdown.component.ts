import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { ListType } from '#core/constants/list-codes';
import { sameId } from '#core/functions/ids';
import type { SelectionItem } from '#core/models/selection-item';
import { Overlays } from '#core/platform/overlays';
import { PickListService } from '../list-search/pick-list.service';

/** The title of a screen, or a box beside it, that switches what the screen shows. */
@Component({
  selector: 'app-nv-header-dropdown',
  template: `
    @if (selected(); as item) {
      <button
        type="button"
        [class.box]="desktop()"
        [class.box--bigger]="bigger()"
        [attr.aria-haspopup]="hasChoice() ? 'dialog' : null"
        [disabled]="!hasChoice()"
        (click)="open()"
      >
        <span class="nv-cut" [style.max-width]="maxWidth()">{{ item.text }}</span>
        @if (hasChoice()) {
          <i class="owicon-arrow-down" aria-hidden="true"></i>
        }
      </button>
    }
  `,
  styleUrl: './header-dropdown.component.scss',
  host: { '[class]': 'customClass()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvHeaderDropdownComponent {
  readonly data = input<readonly SelectionItem[]>([]);
  /** A sheet suits a few entries, the modal a long list. */
  readonly type = input<'actionsheet' | 'modal'>('modal');
  /** How the modal shows the entries; one of the single kinds. */
  readonly filterType = input<ListType>(ListType.SINGLE);
  /** Translated. */
  readonly searchPopupTitle = input<string>();
  readonly hideSearchBar = input(false, { transform: booleanAttribute });
  /** Largest width of the text, as in a style sheet. */
  readonly maxWidth = input('none');
  /** On wide screens it is a box. */
  readonly desktop = input(false, { transform: booleanAttribute });
  /** The box grows with its text. */
  readonly bigger = input(false, { transform: booleanAttribute });
  readonly customClass = input('');
  readonly changed = output<SelectionItem>();

  private readonly overlays = inject(Overlays);
  private readonly pickList = inject(PickListService);

  protected readonly selected = linkedSignal(
    () => this.data().find((item) => item.checked) ?? this.data()[0],
  );
  protected readonly hasChoice = computed(() => this.data().length > 1);

  protected open(): Promise<void> {
    return this.type() === 'actionsheet' ? this.openSheet() : this.openList();
  }

  private async openSheet(): Promise<void> {
    const sheets = await this.overlays.actionSheets();
    const sheet = await sheets.create({
      header: this.searchPopupTitle(),
      cssClass: 'nv-action-sheet',
      buttons: this.data().map((item) => ({
        text: item.text,
        cssClass: this.isSelected(item) ? 'select-filled-radio' : 'select-empty-radio',
        handler: () => {
          if (!this.isSelected(item)) this.choose(item);
        },
      })),
    });
    await sheet.present();
  }

  private async openList(): Promise<void> {
    const items = this.data().map((item) => ({ ...item, checked: this.isSelected(item) }));
    const chosen = await this.pickList.pickOne(items, {
      title: this.searchPopupTitle(),
      grouped: this.filterType() === ListType.SINGLE_GROUP,
      forceHideSearchbar: this.hideSearchBar(),
      apiData: true,
    });
    if (chosen) this.choose(chosen);
  }

  private isSelected(item: SelectionItem): boolean {
    return sameId(item.value, this.selected()?.value);
  }

  private choose(item: SelectionItem): void {
    const chosen = { ...item, checked: true };
    this.selected.set(chosen);
    this.changed.emit(chosen);
  }
}
